namespace Kestrune.Client.Core;

/// <summary>Where the services of one environment are.</summary>
public sealed record URLConfig
{
    /// <summary>How the log calls it.</summary>
    public string name { get; init; } = "Null";

    public string imsApi { get; init; } = "";

    /// <summary>Folder of the configuration document.</summary>
    public string xmlConfig { get; init; } = "";

    /// <summary>Root of pictures, texts and bundles.</summary>
    public string remoteAssets { get; init; } = "";

    public string purchaseValidation { get; init; } = "";

    /// <summary>Opens a checkout in the browser for whoever has the token.</summary>
    public string checkoutSession { get; init; } = "";

    public string publisherToken { get; init; } = "";

    public string errorLogger { get; init; } = "";

    public string contactUsUrl { get; init; } = "";

    public string restCheatsHost { get; init; } = "";

    /// <summary>Shared with the services, which recognise by it what the client has sent.</summary>
    public string signingSalt { get; init; } = "";

    public Result Validate() =>
        new[] { imsApi, xmlConfig, purchaseValidation, remoteAssets }.Any(string.IsNullOrEmpty)
            ? new Exception($"not all paths are valid:{this}")
            : Result.Success();

    public bool IsValid() => Validate().isSuccess;

    public override string ToString() =>
        $"imsApi:{imsApi} xmlConfig:{xmlConfig} remoteAssets:{remoteAssets} purchaseValidation:{purchaseValidation}";
}
