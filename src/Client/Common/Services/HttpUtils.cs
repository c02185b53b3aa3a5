namespace Kestrune.Client.Common;

/// <summary>
/// Writes and reads the parameters of web addresses. Nothing is escaped; parameters that would need it are left out or refused.
/// </summary>
public static class HttpUtils
{
    /// <exception cref="ArgumentException">A parameter needs escaping, and <paramref name="throwIfUnsafe"/> is set.</exception>
    public static string CreateQueryParamsString(
        IReadOnlyDictionary<string, string>? parameters,
        bool throwIfUnsafe = false
    )
    {
        if (parameters is not { Count: > 0 })
            return "";
        var unsafePairs = parameters.Where(pair => !AreParamsSafe(pair.Key, pair.Value)).ToList();
        if (throwIfUnsafe && unsafePairs.Count > 0)
            throw new ArgumentException(
                "Unsafe param detected. "
                    + string.Join(", ", unsafePairs.Select(pair => $"key: {pair.Key}, value: {pair.Value}"))
            );
        return "?" + string.Join('&', parameters.Except(unsafePairs).Select(pair => $"{pair.Key}={pair.Value}"));
    }

    /// <summary>Reads the parameters of an address. Parts that aren't exactly a name and a value are left out.</summary>
    public static Dictionary<string, string> ParseQueryParams(Uri uri)
    {
        var parameters = new Dictionary<string, string>();
        foreach (var piece in uri.Query.TrimStart('?').Split('&'))
            if (piece.Split('=') is [var name, var value])
                parameters[name] = value;
        return parameters;
    }

    public static bool AreParamsSafe(string key, string value) =>
        Uri.EscapeDataString(key) == key && Uri.EscapeDataString(value) == value;
}
