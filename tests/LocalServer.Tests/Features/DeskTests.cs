using System.Text;
using Kestrune.Gallery;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>The base of tests that use a feature's desk as its only player. Holds what the desk has told the player.</summary>
public abstract class DeskTests<TDesk, TProgress>
    where TDesk : PlanDesk<TProgress>
    where TProgress : PlanProgress, new()
{
    protected DeskTests(Func<FeatureHost, TDesk> open) =>
        Stand = new(open, Time, message => Heard.Add(Encoding.UTF8.GetString(new Wire.Encoder().Encode(message))));

    protected static Table Table { get; } = Tables.Load().Cheapest;

    protected FakeTimeProvider Time { get; } = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));

    protected List<string> Heard { get; } = [];

    protected DeskStand<TDesk> Stand { get; }

    /// <returns>The last message that the desk has sent.</returns>
    protected string Ask(string code, params object?[] values)
    {
        Stand.Ask(code, values);
        return Heard[^1];
    }

    protected T Change<T>(Func<Belongings, TProgress, T> change) => Stand.Desk.Do(Stand.Player, change);

    protected void Change(Action<Belongings, TProgress> change) => Stand.Desk.Do(Stand.Player, change);

    protected long Count(string code) => Change((goods, _) => goods.Count(code));
}
