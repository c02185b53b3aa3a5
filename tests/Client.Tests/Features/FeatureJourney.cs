using Kestrune.Client.Core;
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer.Features;
using Kestrune.LocalServer.Play;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>
/// Base of a feature's journey: a whole client stands in the lobby of a server of its own, and its player has the level for
/// the first features. Whatever goes wrong on the way fails the test.
/// </summary>
public abstract class FeatureJourney : IDisposable
{
    private readonly Room _room;

    /// <param name="experience">What the player begins with; 500 is level 2.</param>
    private protected FeatureJourney(double experience = 500) => _room = new Room(Pace.Instant, experience: experience);

    private protected Room Room => _room;

    public void Dispose()
    {
        Assert.Empty(_room.First.Client.Problems);
        _room.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Lets time pass until the condition holds.</summary>
    protected void Await(Func<bool> condition, double most = 120) => _room.Await(_ => condition(), most);

    protected void Live(double seconds) => _room.Live(seconds);

    /// <summary>Plays at the first table until the condition holds.</summary>
    protected void PlayUntil(Func<bool> condition)
    {
        _room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        _room.Play(_ => condition());
    }

    /// <summary>Presses a button by its name, somewhere in a view.</summary>
    protected static void Press(Node view, string name) => Assert.True(Seat.Press(view, name), name);

    /// <summary>Gives the player something, as a game would.</summary>
    protected void Give(params Good[] goods) =>
        Own(all =>
        {
            all.Give(goods);
            return true;
        });

    /// <summary>Changes or reads what the player owns. He loses his connection meanwhile, and comes back.</summary>
    protected T Own<T>(Func<Belongings, T> work)
    {
        var player = Bg.M.player.user_id;
        return _room.Keep(transaction => work(new Belongings(transaction, player, _room.Time)));
    }
}
