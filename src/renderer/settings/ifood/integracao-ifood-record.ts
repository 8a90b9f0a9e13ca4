/** The link to the company's store on iFood. The server holds it: the interface never talks to iFood itself. */
export interface IntegracaoIfood {
  /** Orders are being imported. */
  ativo: boolean;
  /** The app's credentials are stored. */
  configurado: boolean;
  /** The store has authorised the app. */
  conectado: boolean;
  client_id?: string | null;
  /** The user then types no credentials. */
  usa_credenciais_servidor?: boolean;
  /** To be confirmed in iFood's portal, once an authorization has begun. */
  user_code?: string | null;
  verification_url_complete?: string | null;
  /** The store's details are known too. */
  merchant_vinculado?: boolean;
  merchant_name?: string | null;
  merchant_id?: string | null;
  /** Only in the answer that ends an authorization. */
  aviso?: string | null;
}

export interface CredenciaisIfood {
  client_id?: string;
  /** Never read back. Without one, the stored one stays in use. */
  client_secret?: string;
}

export type SincronizacaoIfood =
  { ativo: true; stats: { importados: number; atualizados: number } } | { ativo: false; aviso?: string | null };

export interface WidgetConfigIfood {
  widgetId: string | null;
  merchantId: string | null;
  ativo: boolean;
}

export interface MotivoCancelamentoIfood {
  cancellationCode: string;
  description: string;
}
