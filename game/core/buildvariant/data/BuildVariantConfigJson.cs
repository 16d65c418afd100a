using Newtonsoft.Json;

namespace BuildVariant.Scripts.Data;

/// <summary>What a build is made for: its language, its servers and the switches that differ between editions.</summary>
public sealed class BuildVariantConfigJson
{
    [JsonProperty("language_code")]
    public string? LanguageCode { get; set; }

    [JsonProperty("region_code")]
    public string? RegionCode { get; set; }

    [JsonProperty("build_type")]
    public string? BuildType { get; set; }

    [JsonProperty("learning_path_version")]
    public int LearningPathVersion { get; set; }

    [JsonProperty("auto_account_creation")]
    public bool AutoAccountCreation { get; set; }

    [JsonProperty("token_prod")]
    public string? TokenProd { get; set; }

    [JsonProperty("token_stage")]
    public string? TokenStage { get; set; }

    [JsonProperty("token_dev")]
    public string? TokenDev { get; set; }

    [JsonProperty("environment_config")]
    public EnvironmentConfigJson? EnvironmentConfig { get; set; }

    [JsonProperty("login_mobile_resource_path")]
    public string? LoginMobileResourcePath { get; set; }

    [JsonProperty("login_standalone_resource_path")]
    public string? LoginStandaloneResourcePath { get; set; }

    [JsonProperty("login_mobile_resource_path_with_ports")]
    public string? LoginMobileResourcePathWithPorts { get; set; }

    [JsonProperty("login_standalone_resource_path_with_ports")]
    public string? LoginStandaloneResourcePathWithPorts { get; set; }

    [JsonProperty("external_auth_token_key")]
    public string? ExternalAuthTokenKey { get; set; }

    [JsonProperty("sku")]
    public string? Sku { get; set; }

    [JsonProperty("build_target_identifier")]
    public BuildTargetIdentifier? BuildTargetIdentifier { get; set; }

    [JsonProperty("webview_bar")]
    public VariantColorJson? WebviewBar { get; set; }

    [JsonProperty("webview_text")]
    public VariantColorJson? WebviewText { get; set; }

    [JsonProperty("show_webview_toolbar")]
    public bool ShowWebviewToolbar { get; set; }

    [JsonProperty("desktop_webview_path")]
    public string? DesktopWebviewPath { get; set; }

    [JsonProperty("play_store_path")]
    public string? PlayStorePath { get; set; }

    [JsonProperty("zerin_product_uuid")]
    public string? ZerinProductUuid { get; set; }

    [JsonProperty("external_rate_app_feedback")]
    public bool ExternalRateAppFeedback { get; set; }

    [JsonProperty("send_redirect")]
    public bool SendRedirect { get; set; }

    [JsonProperty("feedback_service_enabled")]
    public bool FeedbackServiceEnabled { get; set; }

    /// <summary>Families have to accept the terms before they play.</summary>
    [JsonProperty("terms_acceptance_enabled")]
    public bool TermsAcceptanceEnabled { get; set; }

    [JsonProperty("push_notification_enabled")]
    public bool PushNotificationEnabled { get; set; }

    [JsonProperty("frictionless_onboarding")]
    public bool FrictionlessOnboarding { get; set; }

    [JsonProperty("adjust_tokens")]
    public AdjustTokens? AdjustTokens { get; set; }
}
