using System.Text.Json;
using System.Text.Json.Serialization;
using Kestrune.LocalServer.Tutorial;

namespace Kestrune.LocalServer;

/// <summary>All tables there are: those of the rooms, and the special ones that are only shown when asked for.</summary>
public sealed class Tables
{
    private static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web);

    private readonly Dictionary<int, Table> _byId;

    [JsonConstructor]
    public Tables(IReadOnlyList<Room> rooms, IReadOnlyList<Table> special)
    {
        Rooms = rooms;
        Special = special;
        _byId = rooms.SelectMany(room => room.Tables).Concat(special).ToDictionary(table => table.Id);
        Cheapest = rooms.SelectMany(room => room.Tables).MinBy(table => table.Bet)!;
    }

    public IReadOnlyList<Room> Rooms { get; }
    public IReadOnlyList<Table> Special { get; }

    [JsonIgnore]
    public Table Cheapest { get; }

    public static Tables Load()
    {
        using var data = EmbeddedFile.Open("rooms.json");
        var tables = JsonSerializer.Deserialize<Tables>(data, Json)!;
        return new(tables.Rooms, [.. tables.Special, .. Course.Load().Tables]);
    }

    public Table? Find(int id) => _byId.GetValueOrDefault(id);
}
