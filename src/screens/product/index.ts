export {
  isImageCertificate,
  readItemCertificate,
  currentItemCerts,
  uploadCertificate,
  type CertificateSource,
  type ItemCertificate,
} from './certificates/itemCerts';
