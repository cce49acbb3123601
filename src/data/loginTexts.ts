/**
 * Holds the wording of the sign-in, company lookup, password reset and password change screens in
 * three languages, as plain data with no lookup logic. The position in the tuple picks the
 * language: 0 is Brazilian Portuguese, 1 US English and 2 Spanish. The compiler rejects an entry
 * with two or four texts, but it cannot notice two languages in swapped places, so the order has
 * to be kept by hand. A text may carry a placeholder such as `{{id}}`, which is stored unreplaced
 * and has to appear in all three languages. The texts for sign-in links reuse this tuple type, so
 * a change to its shape affects them too.
 */
export type LoginText = readonly [ptBR: string, enUS: string, esES: string];

/**
 * Texts of the sign-in screens, built in because the service's texts are only available once the company is
 * known.
 */
export const loginTexts = {
  'Boas-vindas': ['Boas-vindas!', 'Welcome!', '¡Hola!'],
  Login: ['Login', 'Login', 'Login'],
  Senha: ['Senha', 'Password', 'Contraseña'],
  Entrar: ['Entrar', 'Login', 'Entrar'],
  'Esqueceu-sua-senha-Clique-aqui': [
    'Esqueceu sua senha? Clique aqui',
    'Forgot your password? Click here',
    '¿Olvidó su contraseña? Haga clic aquí',
  ],
  'Nao-faz-parte-desta-organizacao-Clique-aqui': [
    'Não faz parte da organização? Clique aqui',
    'Not part of this organization? Click here',
    '¿No forma parte de esta organización? Haga clic aquí',
  ],
  'Cadastre-se': ['Cadastre-se', 'Sign up', 'Registrarse'],
  'Entrar-com-autenticacao-personalizada': [
    'Entrar com autenticação personalizada',
    'Login with custom authentication',
    'Iniciar sesión con autenticación personalizada',
  ],
  'Google-login': [
    'Entrar com sua conta do Google',
    'Login with your Google Account',
    'Inicie sesión con su cuenta de Google',
  ],
  'Microsoft-login': [
    'Entrar com sua conta Microsoft',
    'Sign in with your Microsoft account',
    'Entrar con su cuenta de Microsoft',
  ],
  'Adfs-login': ['Login ADFS', 'ADFS login', 'Login ADFS'],
  Autenticar_conta_orvane: [
    'Autenticar com a conta do LMS',
    'Authenticate with LMS account',
    'Autenticar con cuenta LMS',
  ],
  Autenticar_conta_saml: [
    'Acesse com sua conta corporativa',
    'Log in with your corporate account',
    'Inicie sesión con su cuenta corporativa',
  ],
  'Mostrar-senha': ['Mostrar senha', 'Show password', 'Mostrar contraseña'],
  'Ocultar-senha': ['Ocultar senha', 'Hide password', 'Ocultar contraseña'],

  'Informe-empresa': [
    'Para começar a usar o Orvane, informe',
    'To start using Orvane, please enter',
    'Para empezar a usar Orvane, indique',
  ],
  'O-id-da-empresa': ['o id de sua empresa.', "your company's id.", 'el id de su empresa.'],
  'ID-da-Empresa': ['ID da Empresa', 'Company ID', 'ID de la empresa'],
  Continuar: ['continuar', 'continue', 'continuar'],
  'Procurando-empresa': ['Procurando sua empresa…', 'Looking for your company…', 'Buscando su empresa…'],
  'Empresa-nao-existe': [
    'A instância informada ({{id}}) não existe',
    'The company you entered ({{id}}) does not exist',
    'La empresa indicada ({{id}}) no existe',
  ],

  'Pagina-nao-abriu': [
    'Não foi possível abrir esta página.',
    'This page could not be opened.',
    'No se pudo abrir esta página.',
  ],
  'Pagina-espera-rede': [
    'Você está sem conexão. Esta página abre sozinha assim que a internet voltar.',
    'You are offline. This page opens by itself as soon as the internet is back.',
    'No tiene conexión. Esta página se abre sola en cuanto vuelva internet.',
  ],
  'Pagina-em-outra': [
    'Esta página não abre dentro de outra.',
    'This page does not open inside another one.',
    'Esta página no se abre dentro de otra.',
  ],
  'Abrir-em-nova-guia': ['Abrir em uma nova guia', 'Open in a new tab', 'Abrir en una pestaña nueva'],
  'Sessao-terminou': [
    'Sua sessão terminou. Entre de novo para continuar de onde parou.',
    'Your session has ended. Sign in again to go on where you were.',
    'Su sesión ha terminado. Entre de nuevo para continuar donde estaba.',
  ],
  'Saida-so-aqui': [
    'Você saiu neste aparelho, mas o servidor não foi avisado. A sessão termina lá sozinha, mais tarde.',
    'You have signed out on this device, but the server could not be told. The session ends there by itself later.',
    'Ha salido en este dispositivo, pero no se pudo avisar al servidor. Allí la sesión termina sola, más tarde.',
  ],
  'Tentar-de-novo': ['Tentar de novo', 'Try again', 'Intentar de nuevo'],
  'Sem-conexao': [
    'Sem conexão com o servidor. Verifique sua internet e tente novamente.',
    'No connection to the server. Check your internet and try again.',
    'Sin conexión con el servidor. Compruebe su internet e inténtelo de nuevo.',
  ],
  'Sem-chave': [
    'Não foi possível obter chave de autenticação',
    'No authentication key could be obtained',
    'No fue posible obtener la clave de autenticación',
  ],
  'Nao-entrou': [
    'Não foi possível concluir sua entrada. Tente novamente.',
    'Your sign-in could not be completed. Please try again.',
    'No fue posible completar su inicio de sesión. Inténtelo de nuevo.',
  ],
  'Abra-de-novo': [
    'Você não está conectado. Abra a plataforma de novo pelo sistema em que estava.',
    'You are not signed in. Open the platform again from the system where you were.',
    'No ha iniciado sesión. Abra la plataforma de nuevo desde el sistema en el que estaba.',
  ],
  'Servico-falhou': [
    'Algo deu errado no servidor. Tente de novo em instantes.',
    'Something went wrong on the server. Please try again in a moment.',
    'Algo falló en el servidor. Inténtelo de nuevo en unos instantes.',
  ],
  'Tente-recarregar': [
    'Por favor, tente recarregar a página ou entre em contato com o suporte se o problema persistir.',
    'Please try reloading the page, or contact support if the problem persists.',
    'Intente recargar la página o póngase en contacto con soporte si el problema persiste.',
  ],
  'Instancia-inativa': [
    'Sua instância está inativa. Por favor, entre em contato com sua CSM.',
    'Your instance is inactive. Please contact your customer success manager.',
    'Su instancia está inactiva. Póngase en contacto con su CSM.',
  ],

  'Redefinir-senha': ['Redefinir senha', 'Reset password', 'Restablecer contraseña'],
  'E-mail': ['E-mail', 'E-mail', 'Correo electrónico'],
  Enviar: ['Enviar', 'Send', 'Enviar'],
  Cancelar: ['Cancelar', 'Cancel', 'Cancelar'],
  Ok: ['Ok', 'Ok', 'Ok'],
  'Redefinicao-enviada': [
    'Sua solicitação de redefinição de senha foi feita com sucesso. Você receberá um e-mail em instantes com as instruções. Caso não receba este e-mail na caixa principal, verifique se o e-mail encontra-se na caixa de spam.',
    'Your password reset request was successful. You will receive an e-mail with instructions shortly. If you do not find it in your inbox, check your spam folder.',
    'Su solicitud de restablecimiento de contraseña se realizó con éxito. En breve recibirá un correo con las instrucciones. Si no lo encuentra en la bandeja de entrada, revise la carpeta de spam.',
  ],
  'Redefinicao-nao-enviada': [
    'Não foi possível enviar o e-mail de redefinição de senha. Tente novamente mais tarde.',
    'The password reset e-mail could not be sent. Please try again later.',
    'No fue posible enviar el correo de restablecimiento de contraseña. Inténtelo de nuevo más tarde.',
  ],

  'Crie-nova-senha': ['Crie uma nova senha', 'Create a new password', 'Cree una nueva contraseña'],
  'Primeiro-acesso': [
    'Este é seu primeiro acesso e para continuar é necessário que defina uma nova senha',
    'This is your first login and to continue you will need to set a new password',
    'Este es su primer inicio de sesión y, para continuar, deberá establecer una nueva contraseña.',
  ],
  'Senha-expirada': [
    'Sua senha expirou, você precisa alterá-la agora.',
    'Your password has expired, you need to change it now.',
    'Su contraseña ha caducado, debe cambiarla ahora.',
  ],
  'Senha-forte': ['Senha forte exigida', 'Strong password required', 'Se exige una contraseña segura'],
  'Passo-1': [
    'Ser diferente das últimas 10 senhas cadastradas para o seu usuário',
    'Be different from the last 10 passwords registered for your user',
    'Ser diferente de las últimas 10 contraseñas registradas para su usuario',
  ],
  'Passo-2': ['Ter entre 8 e 20 caracteres', 'Between 8 and 20 characters', 'Tener entre 8 y 20 caracteres.'],
  'Passo-3': ['Possuir ao menos um número', 'At least one number', 'Tener al menos un número'],
  'Passo-4': [
    'Possuir letras maiúsculas e minúsculas',
    'Upper and lower case letters',
    'Tener letras mayúsculas y minúsculas',
  ],
  'Passo-5': [
    'Possuir ao menos um caractere especial',
    'At least one special character',
    'Tener al menos un carácter especial',
  ],
  'Senha-atual': ['Digite sua senha atual', 'Enter your current password', 'Introduzca su contraseña actual'],
  'Nova-senha': ['Digite sua nova senha', 'Enter your new password', 'Introduzca su nueva contraseña'],
  'Confirme-nova-senha': [
    'Confirme sua nova senha',
    'Confirm your new password',
    'Confirme su nueva contraseña',
  ],
  'Confirmar-troca': [
    'confirmar troca de senha',
    'confirm password change',
    'confirmar cambio de contraseña',
  ],
  'Senha-alterada': [
    'Senha alterada com sucesso!',
    'Password changed successfully!',
    '¡Contraseña cambiada con éxito!',
  ],
  'Entre-com-nova-senha': [
    'Para continuar, se autentique com sua nova senha',
    'To continue, sign in with your new password',
    'Para continuar, inicie sesión con su nueva contraseña',
  ],

  'Politica-de-privacidade': ['Política de Privacidade', 'Privacy Policy', 'Política de privacidad'],
  Entendi: ['Entendi', 'Got it', 'Entendí'],
  'Visualizar-politica': [
    'Visualizar Política de Privacidade',
    'View Privacy Policy',
    'Ver política de privacidad',
  ],
  Fechar: ['Fechar', 'Close', 'Cerrar'],
} as const satisfies Record<string, LoginText>;

/**
 * The union of the literal keys above, so a new entry extends it without a second edit, and
 * renaming or removing one turns typed uses of the old key into compile errors. This depends on
 * `satisfies`: annotating the object as `Record<string, LoginText>` would widen the keys to
 * `string`, and a misspelt key would then compile. For example, 'Senha-atual' is accepted while
 * 'Senha_atual' is rejected, because hyphens, underscores and capitals all count. The type is gone
 * at run time, so a key that arrives as an ordinary string must be checked against the object
 * before it is used to index it.
 */
export type LoginTextKey = keyof typeof loginTexts;
