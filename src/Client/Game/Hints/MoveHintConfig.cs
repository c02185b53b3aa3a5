namespace Kestrune.Client.Game;

/// <summary>How the demonstration of a suggested move runs. All times are in seconds.</summary>
public record MoveHintConfig
{
    /// <summary>The seconds of hesitation after which the button for hints draws attention.</summary>
    public float hintsDisplayDelay { get; init; } = 3;

    /// <summary>The seconds of rest after each showing of the suggested moves.</summary>
    public float hintsDisplayHold { get; init; } = 1;

    /// <summary>The seconds for which a checker pulses before it moves.</summary>
    public float anticipationAnimDuration { get; init; } = 0.5f;

    public float hintAnticipationAnimHold { get; init; } = 0.3f;

    public int anticipationAnimLoopCount { get; init; } = 2;

    /// <summary>How many times in a row the suggested moves are shown.</summary>
    public int hintMoveAnimLoopCount { get; init; } = 2;

    public float hintMoveAnimDuration { get; init; } = 0.75f;

    public Ease hintMoveAnimEase { get; init; } = Ease.InOutSine;

    /// <summary>The seconds of rest before the next checker moves.</summary>
    public float hintMoveAnimHold { get; init; } = 0.2f;
}
