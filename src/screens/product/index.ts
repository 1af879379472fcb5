export {
  isImageCertificate,
  MAYBE_UPLOADED,
  pickCertificateImage,
  readItemCertificate,
  currentItemCerts,
  uploadCertificate,
  type CertificateSource,
  type ItemCertificate,
} from './certificates/itemCerts';
