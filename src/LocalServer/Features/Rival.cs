namespace Kestrune.LocalServer.Features;

/// <summary>A made-up person with whom a player competes in a feature. Rivals are stored in the player's progress.</summary>
/// <param name="Id">The rival's number, by which a feature tells its rivals apart. The ids of players are higher.</param>
/// <param name="Points">The rival's points, which each feature counts in its own way.</param>
public sealed record Rival(int Id, string Name, string Country, string Avatar, long Points = 0)
{
    private const int FirstId = 101;

    private static readonly Lazy<Person[]> All = new(() => EmbeddedFile.Read<Person[]>("rivals.json"));

    /// <summary>Draws this many different rivals, thirty at most.</summary>
    /// <param name="avatar">The player's own picture, which no rival gets.</param>
    public static List<Rival> Draw(int count, string avatar, Random chance)
    {
        var faces = Accounts.UsualAvatars.Where(face => face != avatar).OrderBy(_ => chance.Next()).ToArray();
        return
        [
            .. Enumerable
                .Range(0, All.Value.Length)
                .OrderBy(_ => chance.Next())
                .Take(count)
                .Select(
                    (i, place) =>
                        new Rival(FirstId + i, All.Value[i].Name, All.Value[i].Country, faces[place % faces.Length])
                ),
        ];
    }

    private sealed record Person(string Name, string Country);
}
