namespace Kestrune.LocalServer.Features;

/// <summary>Somebody made up, with whom a player competes in a feature. Keep him in the player's progress.</summary>
/// <param name="Id">Below the numbers of players and of the opponents at the tables.</param>
/// <param name="Points">Whatever the feature counts.</param>
public sealed record Rival(int Id, string Name, string Country, string Avatar, long Points = 0)
{
    private const int FirstId = 101;

    private static readonly Lazy<Person[]> All = new(() => EmbeddedFile.Read<Person[]>("rivals.json"));

    /// <summary>So many different ones, thirty at most.</summary>
    /// <param name="avatar">The player's own face, which none of them has.</param>
    public static List<Rival> Draw(int count, string avatar)
    {
        var faces = Accounts.UsualAvatars.Where(face => face != avatar).Shuffle().ToArray();
        return
        [
            .. Enumerable
                .Range(0, All.Value.Length)
                .Shuffle()
                .Take(count)
                .Select(
                    (i, place) =>
                        new Rival(FirstId + i, All.Value[i].Name, All.Value[i].Country, faces[place % faces.Length])
                ),
        ];
    }

    private sealed record Person(string Name, string Country);
}
