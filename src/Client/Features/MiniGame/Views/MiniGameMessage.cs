namespace Kestrune.Client.Features.MiniGame;

/// <summary>Asks whether the player really wants to stop the run.</summary>
public sealed class MiniGameMessage : MiniGameModule
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _buttonYes = null!,
        _buttonNo = null!;

    protected override void OnModel()
    {
        _container.Active = false;
        _buttonYes.OnClick.Add(Close);
        _buttonNo.OnClick.Add(CollectPrizes);
        base.OnModel();
    }

    protected override void OnGame()
    {
        Follow(model.onMessagePromptOpen, ShowView);
        Follow(model.onStateChanged, _ => Close());
        Close();
    }

    private void ShowView()
    {
        _container.Active = true;
        services.PlaySound("attention");
        Node.Get<Animator>()!.Play("enter");
    }

    private void CollectPrizes()
    {
        Close();
        model.onCollectScreenOpenRequest.Raise();
    }

    private void Close()
    {
        if (!_container.Active)
            return;
        _container.Active = false;
        model.onMessagePromptClose.Raise();
    }
}
