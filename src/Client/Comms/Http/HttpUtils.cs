namespace Kestrune.Client.Comms;

/// <summary>The part of an address behind the question mark.</summary>
public static class HttpUtils
{
    public static string CreateQueryParamsString(IReadOnlyDictionary<string, string>? parameters) =>
        parameters is not { Count: > 0 }
            ? ""
            : $"?{string.Join('&', parameters.Select(entry => $"{entry.Key}={entry.Value}"))}";
}
