export {
  isImageCertificate,
  pickCertificateImage,
  readItemCertificate,
  uploadCertificate,
  type CertificateSource,
  type ItemCertificate,
} from './certificates/itemCerts';
