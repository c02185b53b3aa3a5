namespace Kestrune.Client.Game;

/// <summary>The parts of a popup that asks about a double.</summary>
public class DoubleRequestViewModel : Component
{
    [field: FromView]
    public Button resignButton { get; } = null!;

    [field: FromView]
    public Button acceptButton { get; } = null!;

    [field: FromView]
    public Button redoubleButton { get; } = null!;

    [field: FromView("requestTitle")]
    public TextField title { get; } = null!;

    [field: FromView]
    public TextField progressText { get; } = null!;

    [field: FromView]
    public ProgressBar progressBar { get; } = null!;

    /// <summary>An animation that plays only in games in which the first double goes to 4 or 8.</summary>
    [field: FromView]
    public Animator wildVariantAnimatorAddition { get; } = null!;

    [field: FromView]
    public Node cashContainer { get; } = null!;

    /// <summary>The text with the coins that the player stakes by accepting the double.</summary>
    [field: FromView]
    public TextField newBetTextVal { get; } = null!;

    [field: FromView]
    public Node tourneyContainer { get; } = null!;

    /// <summary>The text with the points that the game is worth once the double is accepted.</summary>
    [field: FromView]
    public TextField doubleTextVal_tourney { get; } = null!;

    /// <summary>The text that says what the game is worth if the player accepts and doubles again.</summary>
    [field: FromView]
    public TextField redoubleStake { get; } = null!;

    /// <summary>The text that says what the player loses by declining the double.</summary>
    [field: FromView]
    public TextField resignStake { get; } = null!;
}
