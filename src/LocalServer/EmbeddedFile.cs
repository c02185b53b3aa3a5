using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>The data files that are built into the server.</summary>
internal static class EmbeddedFile
{
    private static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        Converters = { new JsonStringEnumConverter() },
    };

    private static readonly ConcurrentDictionary<(string, Type), object> Known = [];

    public static Stream Open(string name) =>
        typeof(EmbeddedFile).Assembly.GetManifestResourceStream(name)
        ?? throw new FileNotFoundException($"The server has no file {name}.");

    /// <summary>
    /// Reads a JSON file that is built into the server. All callers share the returned object and mustn't change it.
    /// </summary>
    public static T Read<T>(string name)
        where T : class => (T)Known.GetOrAdd((name, typeof(T)), _ => Load<T>(name));

    private static T Load<T>(string name)
    {
        using var data = Open(name);
        return JsonSerializer.Deserialize<T>(data, Json)!;
    }
}
