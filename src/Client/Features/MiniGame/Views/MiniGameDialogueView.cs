using SkiaSharp;
using static Kestrune.Client.Features.MiniGame.MiniGameAssistant;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// Shows the lines of the mini-game's narrator, which come from the server. Each line names the events that open and close it.
/// Some have buttons that begin a run.
/// </summary>
public sealed class MiniGameDialogueView : MiniGameModule
{
    // The buttons that a line can have.
    private const int PayWithStars = 1;
    private const int PayWithGems = 2;
    private const int PlayForFree = 3;

    /// <summary>The largest width of a line's bubble, which is the width of the buttons below it.</summary>
    private const float MostWidth = 560;

    /// <summary>The room around the text in its bubble, both sides together.</summary>
    private static readonly SKSize Air = new(80, 27);

    private const string SentenceKey = "mini game narrator {0} txt";
    private const string ButtonKey = "mini game button {0} txt";
    private const string MissingStarsKey = "mini game stars missing";

    /// <summary>The least number of seconds between two sounds of the narrator's voice.</summary>
    private const double VoicePause = 7;

    private readonly Queue<MiniGameAssistant> assistantQueue = new();

    [FromView]
    private readonly Node _container = null!,
        _contentContainer = null!,
        _clickToContinueText = null!,
        _starsPrice = null!,
        _way = null!,
        _clock = null!;

    [FromView]
    private readonly Label _title1 = null!,
        _timerText = null!,
        _startText = null!,
        _starsText = null!,
        _gemsText = null!;

    [FromView]
    private readonly Button _btnStart = null!,
        _btnRevive = null!,
        _btnBackground = null!;

    private MiniGameAssistant? _currentAssistant;
    private double _lastSound = -VoicePause;

    public static string TextOf(MiniGameAssistant line) => string.Format(SentenceKey, line.sentenceId);

    protected override void OnModel()
    {
        _btnStart.OnClick.Add(() =>
            Pay(() => controller.SendUserAction(MiniGameModel.UserAction.PAY_WITH_MAIN_CURRENCY))
        );
        _btnRevive.OnClick.Add(() => Pay(controller.SendPayWithSecondaryCurrency));
        _btnBackground.OnClick.Add(() => NextMessage(Tap));
        Listen(controller.onInteractableChange, _ => UpdateButtons());
        Listen(controller.onPlanTimerUpdate, _ => UpdateTimerText());
        DisableAll();
        base.OnModel();
    }

    protected override void OnGame()
    {
        Follow(model.onAssitantChanged, OnAssistantChanged);
        Follow(model.onChestsAppear, () => NextMessage(ChestsAppear));
        // The bubble would otherwise cover the goods that rise out of a chest.
        Follow(model.onChestClicked, DisableAll);
        Follow(model.onChestOpened, () => NextMessage(Tap));
        Follow(model.onChestOpened, () => NextMessage(ChestOpened));
        Follow(model.onDisqualifiedScreenOpened, () => NextMessage(RunEnded));
        Follow(model.onMessagePromptOpen, () => _container.Active = false);
        Follow(model.onAssistantPromptHide, () => _container.Active = false);
        Follow(model.onMessagePromptClose, () => _container.Active = true);
        Follow(model.onAssistantPromptShow, () => _container.Active = true);
        Follow(model.onMainCurrecyBalanceChanged, UpdateButtons);
        _container.Active = model.state is not (MiniGameModel.STATE_COMPLETED or MiniGameModel.STATE_DISQUALIFIED);
        OnAssistantChanged();
    }

    private void OnAssistantChanged()
    {
        assistantQueue.Clear();
        model.assistant.ForEach(assistantQueue.Enqueue);
        NextMessage(NewLines);
    }

    private void NextMessage(string happened)
    {
        if (_currentAssistant is { } line && line.closeId == happened && !IsWaitingForButton(line))
            DisableAll();
        if (assistantQueue.TryPeek(out var next) && next.openId == happened)
            Show(assistantQueue.Dequeue());
    }

    /// <summary>Whether a line has to be answered with a button, so that a tap doesn't close it.</summary>
    private bool IsWaitingForButton(MiniGameAssistant line) =>
        line is { closeId: Tap, buttonsInMessage.Count: > 0 } && _btnStart.Interactable;

    private void Show(MiniGameAssistant line)
    {
        DisableAll();
        _currentAssistant = line;
        // After a run, the views for its end show the line instead.
        if (model.state is MiniGameModel.STATE_COMPLETED or MiniGameModel.STATE_DISQUALIFIED)
            return;
        _contentContainer.Active = true;
        _contentContainer.Tween().Scale(1, 0.25, Ease.OutBack, from: 0.8);
        var missingStars = model.mainCurrency.entryFeeThreshold - model.mainCurrency.balance;
        if (missingStars > 0 && line.buttonsInMessage.Contains(PayWithStars))
            services.LocaliseText(_title1, MissingStarsKey, missingStars);
        else
            services.LocaliseText(_title1, TextOf(line));
        var text = _title1.Measure(MostWidth - Air.Width / 2);
        _title1.Node.Parent!.Size = new SKSize(
            line.buttonsInMessage.Count > 0 ? MostWidth : Math.Min(MostWidth, text.Width + Air.Width),
            text.Height + Air.Height
        );
        Speak();
        _clickToContinueText.Active = _btnBackground.Node.Active =
            line.closeId == Tap && line.buttonsInMessage.Count == 0;
        UpdateTimerText();
        UpdateButtons();
    }

    private void UpdateButtons()
    {
        if (_currentAssistant is not { } line || !_contentContainer.Active)
            return;
        var (stars, gems) = (model.mainCurrency, model.secondaryItemCurrency);
        var canStart = line.buttonsInMessage.Exists(button => button is PayWithStars or PlayForFree);
        // A player without enough stars is led to a game that brings some, if there is a table for it.
        _way.Active = canStart && !stars.isSufficientBalance && controller.FindTable() != null;
        _btnStart.Node.Active = canStart && !_way.Active;
        _btnRevive.Node.Active = line.buttonsInMessage.Contains(PayWithGems);
        _btnStart.Interactable = controller.isInteractable && stars.isSufficientBalance;
        _btnRevive.Interactable = controller.isInteractable;
        // The button for gems stands out when it is the only one.
        _btnRevive.Node.Get<Panel>()!.Painter = Painters.Create(canStart ? "button" : "main-button");
        services.LocaliseText(
            _startText,
            string.Format(ButtonKey, line.buttonsInMessage.Contains(PlayForFree) ? PlayForFree : PayWithStars)
        );
        _starsPrice.Active = stars.entryFeeThreshold > 0;
        (_starsText.Text, _gemsText.Text) = ($"{stars.entryFeeThreshold}", $"{gems.entryFeeThreshold}");
    }

    private void Speak()
    {
        var now = Scene.Clock.Time;
        if (now - _lastSound <= VoicePause)
            return;
        _lastSound = now;
        services.PlaySound("narrator");
    }

    private void UpdateTimerText()
    {
        _clock.Active = _contentContainer.Active && model is { state: MiniGameModel.STATE_RESTING, IsInCoolDown: true };
        _timerText.SetTimerText(controller.remainingSeconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters);
    }

    private void Pay(Action pay)
    {
        services.PlaySound("button");
        pay();
        NextMessage(Tap);
        NextMessage(Start);
    }

    private void DisableAll()
    {
        _contentContainer.Active =
            _btnStart.Node.Active =
            _way.Active =
            _btnRevive.Node.Active =
            _clock.Active =
            _clickToContinueText.Active =
            _btnBackground.Node.Active =
                false;
    }
}
