using System.Text.Json;
using System.Text.Json.Nodes;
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

    public static Stream Open(string name) =>
        typeof(EmbeddedFile).Assembly.GetManifestResourceStream(name)
        ?? throw new FileNotFoundException($"The server has no file {name}.");

    /// <summary>Reads a JSON file, which may have comments.</summary>
    public static T Read<T>(string name)
    {
        using var data = Open(name);
        return JsonSerializer.Deserialize<T>(data, Json)!;
    }

    public static T Parse<T>(JsonNode data) => data.Deserialize<T>(Json)!;
}
