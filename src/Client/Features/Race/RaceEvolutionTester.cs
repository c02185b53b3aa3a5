/*
 * Offers the race's cheats as static methods, used by the cheat panel and by
 * RaceEvolutionCheatsView. Simple ones call the controller or its comms directly. Those that alter
 * the race go through Change, which also asks for the plan, so that the client learns of the new
 * state.
 */
using System.Globalization;

namespace Kestrune.Client.Features.Race;

/// <summary>The race's rows in the cheat panel.</summary>
[CheatClass("Race")]
public sealed class RaceEvolutionTester : FeatureTester<RaceEvolutionTester>
{
    /// <summary>
    /// Looked up on every use, as is Comms, so a cheat acts on the controller and connection in
    /// place at that moment.
    /// </summary>
    private static BgRaceEvolutionController Race => Bg.C.raceEvolution;

    private static IRaceCommunications Comms => Race.comms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Race.OpenPopup();

    [CheatMethod]
    public static void ClosePopup() => Race.ExitFeature();

    [CheatMethod]
    public static void SendMessage_R1() => Comms.SendGetRacePlanCommand();

    [CheatMethod]
    public static void SendMessage_R3() => Comms.SendGetTableConfigCommand();

    [CheatMethod]
    public static void SendMessage_R4() => Comms.SendGetPlanProgressCommand();

    [CheatMethod]
    public static void SendMessage_R5() => Comms.AssignUserToRaceCommand();

    [CheatMethod]
    public static void PurgePlan() => Cheat(Comms.PurgePlan, SendMessage_R1);

    [CheatMethod(ClosesPanel = true)]
    public static void PurgePlanAssignAndOpen()
    {
        // The steps are spaced by time and don't wait for answers: purge, join after two Refresh
        // spans, open after three. Joining has to follow the purge, and opening the joining, so
        // keep the delays in this order.
        PurgePlan();
        Timer.Delay(2 * Refresh, SendMessage_R5);
        Timer.Delay(3 * Refresh, OpenPopup);
    }

    [CheatMethod(ClosesPanel = true)]
    public static void InstantWin() => Change(comms => comms.InstantWin());

    [CheatMethod(ClosesPanel = true)]
    public static void InstantLose() => Change(comms => comms.InstantLose());

    [CheatMethod(ClosesPanel = true)]
    public static void SetUserItems(int amount) => Change(comms => comms.SetUserItems(amount));

    /// <param name="balances">The items of each opponent, separated by commas.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void SetOpponentsItems(string balances)
    {
        // It is all or nothing: "3,x,5" is logged and sends nothing, as does an empty text. Spaces
        // around a number are accepted.
        List<int> numbers = [];
        foreach (var piece in balances.Split(','))
            if (int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
                numbers.Add(number);
            else
            {
                QuillmarLogger.Error("RaceEvolutionTester SetOpponentsItems string parse failed.");
                return;
            }
        // The player counts as a racer but has no number here, so with 5 racers at most 4 numbers
        // are kept. While no racers are known, the list goes out whole.
        if (Race.racersAmount > 0)
            numbers = [.. numbers.Take(Race.racersAmount - 1)];
        Change(comms => comms.SetOpponentsItemsBalance(numbers));
    }

    [CheatMethod]
    public static void SetTimer(int minutes) => Change(comms => comms.SetTimer(minutes));

    [CheatMethod]
    public static void RaceNotification() => Comms.RaceNotification();

    /// <summary>Sends a cheat and asks for the plan. An open lounge then asks for the racers by itself.</summary>
    private static void Change(Action<IRaceCommunications> change) => Cheat(() => change(Comms), SendMessage_R1);
}
