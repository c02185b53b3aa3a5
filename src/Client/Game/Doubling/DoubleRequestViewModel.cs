namespace Kestrune.Client.Game;

/// <summary>What a question about the stake shows.</summary>
public class DoubleRequestViewModel : Component
{
    [FromView("resignButton")]
    private readonly Button _resignButton = null!;

    [FromView("acceptButton")]
    private readonly Button _acceptButton = null!;

    [FromView("redoubleButton")]
    private readonly Button _redoubleButton = null!;

    [FromView("requestTitle")]
    private readonly TextField _title = null!;

    [FromView("progressText")]
    private readonly TextField _progressText = null!;

    [FromView("progressBar")]
    private readonly ProgressBar _progressBar = null!;

    [FromView("wildVariantAnimatorAddition")]
    private readonly Animator _wildVariantAnimatorAddition = null!;

    [FromView("cashContainer")]
    private readonly Node _cashContainer = null!;

    [FromView("doubleTitleTxt_cash")]
    private readonly TextField _doubleTitleTxt_cash = null!;

    [FromView("doubleTextVal_cash")]
    private readonly TextField _doubleTextVal_cash = null!;

    [FromView("newBetTitleTxt")]
    private readonly TextField _newBetTitleTxt = null!;

    [FromView("newBetTextVal")]
    private readonly TextField _newBetTextVal = null!;

    [FromView("consequences")]
    private readonly TextField _consequences = null!;

    [FromView("tourneyContainer")]
    private readonly Node _tourneyContainer = null!;

    [FromView("doubleTitleTxt_tourney")]
    private readonly TextField _doubleTitleTxt_tourney = null!;

    [FromView("doubleTextVal_tourney")]
    private readonly TextField _doubleTextVal_tourney = null!;

    public Button resignButton => _resignButton;

    public Button acceptButton => _acceptButton;

    public Button redoubleButton => _redoubleButton;

    public TextField title => _title;

    public TextField progressText => _progressText;

    public ProgressBar progressBar => _progressBar;

    /// <summary>Plays only where the cube starts high.</summary>
    public Animator wildVariantAnimatorAddition => _wildVariantAnimatorAddition;

    public Node cashContainer => _cashContainer;

    public TextField doubleTitleTxt_cash => _doubleTitleTxt_cash;

    public TextField doubleTextVal_cash => _doubleTextVal_cash;

    public TextField newBetTitleTxt => _newBetTitleTxt;

    public TextField newBetTextVal => _newBetTextVal;

    /// <summary>What each answer means, for who hasn't seen the cube before.</summary>
    public TextField consequences => _consequences;

    public Node tourneyContainer => _tourneyContainer;

    public TextField doubleTitleTxt_tourney => _doubleTitleTxt_tourney;

    public TextField doubleTextVal_tourney => _doubleTextVal_tourney;
}
