namespace Kestrune.Client.Messaging;

/// <summary>Asks the server to change how many steps of the step offer the player has taken, for tests.</summary>
public sealed class StepOfferDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "XO";

    public static MMessage Restart() => QuillmarMessages.Create(CODE, 0);

    public static MMessage SetTaken(int steps) => QuillmarMessages.Create(CODE, 1, steps);
}

/// <summary>Asks the server to restart the player's calendar of gifts, or to begin its next day, for tests.</summary>
public sealed class GiftPlanDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "XP";

    public static MMessage Restart() => QuillmarMessages.Create(CODE, 0);

    public static MMessage PassDay() => QuillmarMessages.Create(CODE, 1);
}

/// <summary>Cheats that open the offer plans, and change how far the player has come in them.</summary>
[CheatClass("Offer plans")]
public sealed class OfferPlanTester : FeatureTester<OfferPlanTester>
{
    [CheatMethod(ClosesPanel = true)]
    public static void OpenSteps() => Open("stepOffer-banner");

    [CheatMethod(ClosesPanel = true)]
    public static void OpenCalendar() => Open("giftPlan-banner");

    [CheatMethod]
    public static void RestartSteps() => Cheat(StepOfferDebugCommand.Restart(), GetMessages);

    [CheatMethod]
    public static void SetStepsTaken(int steps) => Cheat(StepOfferDebugCommand.SetTaken(steps), GetMessages);

    [CheatMethod]
    public static void RestartCalendar() => Cheat(GiftPlanDebugCommand.Restart(), GetMessages);

    /// <summary>Begins the next day of a calendar that the player has bought.</summary>
    [CheatMethod]
    public static void PassCalendarDay() => Cheat(GiftPlanDebugCommand.PassDay(), GetMessages);

    private static void GetMessages() =>
        Bg.C.ims.RequestEventData(BgIMSController.EventDataRequestId.IMS_LOGIN_EVENT_ID).DoneQuietly();

    private static void Open(string banner)
    {
        if (Bg.C.ims.imsHandler.GetIZone(banner) is { } zone)
            Bg.C.ims.imsHandler.ExecuteAction(zone, 0);
        else
            Bg.ReportError($"there is no {banner} now");
    }
}
