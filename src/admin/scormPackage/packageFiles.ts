/** Files of the SCORM course, which are the same for every company. They load each other by name. */
export const SCORM_PACKAGE_FILES = [
  'adlcp_rootv1p2.xsd',
  'apiwrapper_custom.js',
  'detect_completed.js',
  'orvane-sso.js',
  'ims_xml.xsd',
  'imscp_rootv1p1p2.xsd',
  'imsmanifest.xml',
  'imsmd_rootv1p2p1.xsd',
  'messenger.js',
  'scofunctions.js',
  'scorm.html',
  'waiting.html',
];
