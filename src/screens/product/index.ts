export {
  isImageCertificate,
  MAYBE_UPLOADED,
  pickCertificateImage,
  readItemCertificate,
  uploadCertificate,
  type CertificateSource,
  type ItemCertificate,
} from './certificates/itemCerts';
