using Newtonsoft.Json;

namespace Analytics.Scripts.Events.ExperimentVariant;

public sealed record ExperimentVariantData(
    [property: JsonProperty("experiment_name")] string? ExperimentName,
    [property: JsonProperty("experiment_value")] string? ExperimentValue)
{
    public const string EventNameInit = "experiment.variant.init";
    public const string EventNameRemove = "experiment.variant.remove";
}
