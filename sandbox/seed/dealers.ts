/**
 * Makes two group names for each place and sorts them by Portuguese rules, ignoring accents and
 * case. “Água Clara” therefore stands among the names with A, not after Z as in a plain sort.
 */
const PLACES =
  'Água Clara, Alto Verde, Andorinha, Araçá, Areia Branca, Bela Aurora, Boa Vista, Bom Retiro, Cachoeira, Campo Novo, Capão Raso, Carnaúba, Cedro, Córrego Fundo, Duas Barras, Esperança, Estrela, Fazenda Velha, Figueira, Gameleira, Garça, Granja, Guará, Imbuia, Ipê, Itaúna, Jacarandá, Jatobá, Juriti, Lagoa Seca, Laranjal, Limoeiro, Lírio, Mangabeira, Mirante, Morro Alto, Nova Ponte, Oliveira, Ouro Fino, Paineira, Palmital'.split(
    ', ',
  );

/** Groups for Marelto's dealers, two in each place. */
export const MARELTO_DEALERS = PLACES.flatMap((place) => [
  `${place} Automóveis`,
  `Grupo ${place} & Irmãos`,
]).sort((one, other) => one.localeCompare(other, 'pt-BR', { sensitivity: 'base' }));
