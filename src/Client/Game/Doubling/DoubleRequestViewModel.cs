namespace Kestrune.Client.Game;

/// <summary>What a question about the stake shows.</summary>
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

    /// <summary>Plays only where the cube starts high.</summary>
    [field: FromView]
    public Animator wildVariantAnimatorAddition { get; } = null!;

    [field: FromView]
    public Node cashContainer { get; } = null!;

    [field: FromView]
    public TextField doubleTitleTxt_cash { get; } = null!;

    [field: FromView]
    public TextField doubleTextVal_cash { get; } = null!;

    [field: FromView]
    public TextField newBetTitleTxt { get; } = null!;

    [field: FromView]
    public TextField newBetTextVal { get; } = null!;

    /// <summary>What each answer means, for who hasn't seen the cube before.</summary>
    [field: FromView]
    public TextField consequences { get; } = null!;

    [field: FromView]
    public Node tourneyContainer { get; } = null!;

    [field: FromView]
    public TextField doubleTitleTxt_tourney { get; } = null!;

    [field: FromView]
    public TextField doubleTextVal_tourney { get; } = null!;
}
