/*
 * Fills the certificate page from its address and opens the print dialog. The configuration comes
 * first, because it names the file store that pictures and style sheets are loaded from. An error
 * on the way reveals the message instead.
 */
import './certificatePrint.css';
import type { AppConfig } from '~/core/config';
import { loginLanguage } from '~/core/translation/loginText';
import { inOwnLanguage } from '../ownLanguage';
import { addCustomCss, onLoad } from './certificate';

/**
 * Limits the request and the later wait separately, so together they can take up to two minutes.
 */
const PATIENCE_MS = 60_000;

const FAILED = {
  'pt-BR': 'Para visualizar e baixar o certificado, atualize a página na plataforma e tente gerar novamente!',
  'en-US': 'To see and download the certificate, reload the page on the platform and create it again.',
  'es-ES': 'Para ver y descargar el certificado, actualice la página en la plataforma y genérelo de nuevo.',
};

/**
 * Resolves when each picture is loaded or has failed, because people can print a certificate without its
 * pictures.
 */
const picturesAreThere = () => Promise.allSettled(Array.from(document.images, (picture) => picture.decode()));

async function findFileStore(): Promise<string> {
  const response = await fetch('../config.json', {
    cache: 'no-cache',
    signal: AbortSignal.timeout(PATIENCE_MS),
  });
  const { s3 }: AppConfig = await response.json();
  return s3.BASE_BUCKET_URL;
}

async function start() {
  const message = document.getElementById('lblErrorMessage')!;
  document.documentElement.lang = loginLanguage();
  // Written before anything can fail, so that the handler at the end just has to reveal it.
  message.textContent = inOwnLanguage(FAILED);
  const fileStore = await findFileStore();
  const dressed = addCustomCss(fileStore);
  onLoad(fileStore);
  // The pictures are collected after onLoad, which sets their addresses and removes an unused one.
  // Collected earlier, they would be the wrong ones.
  const complete = Promise.all([dressed, picturesAreThere(), document.fonts.ready]);
  // A style sheet, font or picture that hangs delays printing by a minute at most.
  await Promise.race([complete, new Promise((resolve) => setTimeout(resolve, PATIENCE_MS))]);
  window.print();
}

start().catch((error: unknown) => {
  console.error(error);
  document.getElementById('lblErrorMessage')!.hidden = false;
});
