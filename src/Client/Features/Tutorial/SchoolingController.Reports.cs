/*
 * Sends the tutorial's tracking events. Most pass through Report, which starts from the shared
 * values of GetBaseGameEventData and adds those of the single event. The speech bubbles after the
 * first lesson and the answer about how to play go straight to Bg.ReportEvent, with only their own
 * value.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>The events of the tutorial that are reported.</summary>
public sealed partial class SchoolingController
{
    /// <summary>The values that most reports about the tutorial share.</summary>
    public Dictionary<string, object?> GetBaseGameEventData() =>
        new()
        {
            ["TapMethod"] = Bg.M.tapMethod.isSingleTap ? "Single tap" : "Double",
            ["GameType"] = $"{planType}",
            ["GameNumber"] = activePlan?.currentTutorialTierOrder ?? 0,
        };

    public void ReportSchoolingBaseEvent(BgTrackedEvent eventId) => Report(eventId);

    public void ReportLookingForOpponent() => Report(BgTrackedEvent.Schooling_looking_for_opponent);

    public void ReportFirstGameStartingSequenceMessage(int msgId) =>
        Report(BgTrackedEvent.Schooling_ostrelle_message_game_1, ("messageId", msgId));

    /// <summary>
    /// Reports which of the teacher's speech bubbles after the first lesson the player sees. Those after later lessons aren't
    /// reported.
    /// </summary>
    public void ReportFirstSequenceMessage(int msgId)
    {
        // Winning the first lesson moves the tier order on to 2, so the words after it are spoken
        // while this is true. The number is reported one higher: msgId 0 goes out as 1.
        if (isSecondGame)
            Bg.ReportEvent(
                BgTrackedEvent.Schooling_Scene_Message,
                properties: new Dictionary<string, object?> { ["message id"] = msgId + 1 }
            );
    }

    public void ReportEventDoneClick() => Report(BgTrackedEvent.Schooling_clicked_done_game_1, Turn);

    public void ReportEventMoveChecker() => Report(BgTrackedEvent.Schooling_checker_click_game_1, Turn);

    /// <summary>
    /// Read anew for each report, so it gives the turn at the moment of the click, as text.
    /// </summary>
    private static (string, object) Turn => ("turn", $"{Bg.M.game.playerTurnsCount}");

    private static void ReportHowToPlayPopupChoice(string choice) =>
        Bg.ReportEvent(
            BgTrackedEvent.Schooling_how_to_play_popup_choice,
            properties: new Dictionary<string, object?> { ["choice"] = choice }
        );

    private void ReportQuitTutorial(bool isGame) =>
        Report(BgTrackedEvent.Schooling_quit_tutorial, ("location", isGame ? "end game" : "lounge"));

    /// <summary>
    /// The dictionary is new on each call, so added values don't reach later reports. An added
    /// value replaces a shared one of the same name. Without a plan, GameType is "invalidPlan" and
    /// GameNumber 0.
    /// </summary>
    private void Report(BgTrackedEvent eventId, params ReadOnlySpan<(string Name, object Value)> more)
    {
        var data = GetBaseGameEventData();
        foreach (var (name, value) in more)
            data[name] = value;
        Bg.ReportEvent(eventId, properties: data);
    }
}
