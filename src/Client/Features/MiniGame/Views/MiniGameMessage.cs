namespace Kestrune.Client.Features.MiniGame;

/// <summary>Asks whether the player really wants to stop the run.</summary>
public sealed class MiniGameMessage : MiniGameModule
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _buttonYes = null!,
        _buttonNo = null!;

    /// <summary>Closes the question, after which the run goes on.</summary>
    /// <returns>False when the question isn't open.</returns>
    public bool TryClose()
    {
        if (!_container.Active)
            return false;
        _container.Active = false;
        model.onMessagePromptClose.Raise();
        return true;
    }

    protected override void OnModel()
    {
        _container.Active = false;
        _buttonYes.OnClick.Add(() => TryClose());
        _buttonNo.OnClick.Add(CollectPrizes);
        base.OnModel();
    }

    protected override void OnGame()
    {
        Follow(model.onMessagePromptOpen, ShowView);
        Follow(model.onStateChanged, _ => TryClose());
        TryClose();
    }

    private void ShowView()
    {
        _container.Active = true;
        services.PlaySound("attention");
        Node.Get<Animator>()!.Play("enter");
    }

    private void CollectPrizes()
    {
        TryClose();
        model.onCollectScreenOpenRequest.Raise();
    }
}
