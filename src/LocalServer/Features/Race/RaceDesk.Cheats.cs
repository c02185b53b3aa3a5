namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's race.</summary>
public sealed partial class RaceDesk
{
    private const string Cheat = "RX";

    /// <summary>Ends the race, so that the next one can be joined at once.</summary>
    [Cheat(Cheat, 0)]
    [HttpCheat(HttpCheat, "purgeUserPlan")]
    private void PurgePlan(long player) =>
        Do(
            player,
            (_, progress) =>
            {
                // The client knows races by this number, and would let the next one begin where this one has ended.
                if (progress.Race != null)
                    progress.Finished++;
                (progress.Race, progress.Next, progress.InvitedUntil) = (null, default, default);
                return progress;
            }
        );

    [Cheat(Cheat, 1)]
    [HttpCheat(HttpCheat, "instantWinCheat")]
    private void InstantWin(long player) => Change(player, race => race.Player.SetItems(race.Threshold, Now));

    /// <summary>Lets rivals take all places with prizes, so that the player loses.</summary>
    [Cheat(Cheat, 2)]
    [HttpCheat(HttpCheat, "instantLoseCheat")]
    private void InstantLose(long player) =>
        Change(
            player,
            race =>
            {
                race.Player.SetItems(race.Threshold / 5, Now);
                foreach (var (racer, ahead) in race.Racers.Skip(1).Zip(race.Course.Prizes.Select((_, place) => place)))
                    racer.SetItems(race.Threshold, Now.AddMilliseconds(-ahead));
            }
        );

    [Cheat(Cheat, 3)]
    [HttpCheat(HttpCheat, "setUserItemsBalance", "rib")]
    private void SetItems(long player, int amount) => Change(player, race => race.Player.SetItems(amount, Now));

    [Cheat(Cheat, 4)]
    [HttpCheat(HttpCheat, "setShadowsItemsBalance", "rsb")]
    private void SetOpponentsItems(long player, int[] balances) =>
        Change(
            player,
            race =>
            {
                foreach (var (racer, items) in race.Racers.Skip(1).Zip(balances))
                    racer.SetItems(items, Now);
            }
        );

    /// <summary>
    /// Sets after how many minutes the race ends; without a race, after how many the next one can be joined, which is never more
    /// than usual.
    /// </summary>
    [Cheat(Cheat, 5)]
    [HttpCheat(HttpCheat, "setRaceTimer", "rmed")]
    private void SetTimer(long player, int minutes) =>
        Do(
            player,
            (_, progress) =>
                progress.Race is { } race ? race.End = Now.AddMinutes(minutes) : progress.Next = Now.AddMinutes(minutes)
        );

    /// <summary>Tells the player the state of the race, as after a game.</summary>
    [Cheat(Cheat, 6)]
    private void Notify(long player) => Send(player, "R1", Describe(player));

    private void Change(long player, Action<Race> change) =>
        Do(
            player,
            (_, progress) =>
            {
                if (progress.Race is { } race)
                    change(race);
                return progress;
            }
        );
}
