/*
 * Holds the tutorial's state in three fields: plan type, status and tier. The choose, skip and
 * debug requests rewrite them, and the plan and progress requests read them back. A changed tier
 * or status therefore reaches the client only with the next of those reads.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>Answers the tutorial's requests in place of a server. The games of the lessons still need a real one.</summary>
public sealed class SchoolingTestComms : MockComms
{
    private const int MaxLevel = 12;

    /// <summary>The tier after the five lessons, in which the player has won their prize.</summary>
    private const int LastTier = 6;

    private ePlanType _planType = ePlanType.popup;
    private string _status = SchoolingLounge.STATE_IN_PROGRESS;
    private int _tier = 1;

    [Answer("S1")]
    private object[] Plan() => [0, 1, MaxLevel, _status, (int)_planType, _tier, Skin()];

    [Answer("S3")]
    private object[] Progress() => [0, _status, _tier, _tier, MaxLevel, (int)_planType];

    [Answer("S4")]
    private static object[] Prize() => [0, 0, QuillmarMessages.Group(QuillmarMessages.Group("C", 1000))];

    [Answer("S6")]
    private object[] Skip()
    {
        _status = SchoolingLounge.STATE_SKIP;
        return [0];
    }

    [Answer("S7")]
    private object[] Choose(MMessage request)
    {
        // The regular preference gives the five lessons, any other the single game; tier and
        // status stay as they were.
        _planType =
            request.GetInt(0) == SchoolingTutorialUserPreferenceCommand.TUTORIAL_PREFERENCE_REGULAR
                ? ePlanType.fullOnBoarding
                : ePlanType.alternative;
        return [0, (int)_planType];
    }

    /// <summary>
    /// The first number selects the change, as SchoolingDebugCommand numbers them. A tier of 9 is
    /// clamped to 6.
    /// </summary>
    [Answer("SX")]
    private object[] Change(MMessage request)
    {
        (_planType, _tier) = request.GetInt(0) switch
        {
            0 => (ePlanType.popup, 1),
            1 => (ePlanType.fullOnBoarding, Math.Clamp(request.GetInt(1), 1, LastTier)),
            _ => ((ePlanType)request.GetInt(1), 1),
        };
        // Derived from the new tier: 6 gives completed, 3 gives in progress, and an earlier skip
        // is overwritten either way.
        _status = _tier == LastTier ? SchoolingLounge.STATE_COMPLETED : SchoolingLounge.STATE_IN_PROGRESS;
        return [0];
    }

    private static CompositeParam Skin() =>
        QuillmarMessages.Group(new[] { "tutorial", "tutorial" }, new[] { "tutorial-icon", "tutorial-button" });
}
