namespace Kestrune.Client.Core;

/// <summary>The addresses of the services in one environment.</summary>
public sealed record URLConfig
{
    /// <summary>The environment's name for the log; "Null" when the settings give none.</summary>
    public string name { get; init; } = "Null";

    public string imsApi { get; init; } = "";

    /// <summary>The address of the folder with the configuration document.</summary>
    public string xmlConfig { get; init; } = "";

    /// <summary>The root address of remote pictures, texts and bundles.</summary>
    public string remoteAssets { get; init; } = "";

    public string purchaseValidation { get; init; } = "";

    public string errorLogger { get; init; } = "";

    public string contactUsUrl { get; init; } = "";

    public string restCheatsHost { get; init; } = "";

    /// <summary>A secret shared with the services, with which requests are signed.</summary>
    public string signingSalt { get; init; } = "";

    public Result Validate() =>
        new[] { imsApi, xmlConfig, purchaseValidation, remoteAssets }.Any(string.IsNullOrEmpty)
            ? new Exception($"not all paths are valid:{this}")
            : Result.Success();

    public bool IsValid() => Validate().isSuccess;

    public override string ToString() =>
        $"imsApi:{imsApi} xmlConfig:{xmlConfig} remoteAssets:{remoteAssets} purchaseValidation:{purchaseValidation}";
}
