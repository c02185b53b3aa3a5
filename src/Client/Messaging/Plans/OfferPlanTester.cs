namespace Kestrune.Client.Messaging;

/// <summary>What the server can be asked to change in the steps of a player.</summary>
public sealed class StepOfferDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "XO";

    public static MMessage Restart() => QuillmarMessages.Create(CODE, 0);

    public static MMessage SetTaken(int steps) => QuillmarMessages.Create(CODE, 1, steps);
}

/// <summary>The same for his calendar of gifts.</summary>
public sealed class GiftPlanDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "XP";

    public static MMessage Restart() => QuillmarMessages.Create(CODE, 0);

    public static MMessage PassDay() => QuillmarMessages.Create(CODE, 1);
}

/// <summary>Opens the plans that come with messages, and changes how far the player is in them.</summary>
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

    /// <summary>The next day of a bought calendar begins.</summary>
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
