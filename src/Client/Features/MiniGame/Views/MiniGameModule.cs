namespace Kestrune.Client.Features.MiniGame;

/// <summary>Base of what shows the mini-game. Each time the server tells of it there is another model, which is followed from then on.</summary>
public abstract class MiniGameModule : LoungeModule<MiniGamesController>, IModelReceiver<MiniGameModel>
{
    private readonly Listeners _listeners = new();

    protected MiniGameModel model { get; private set; } = null!;

    public void SetModel(MiniGameModel value)
    {
        _listeners.Remove();
        model = value;
        OnGame();
    }

    protected override void OnModel()
    {
        if (controller.game is { } game)
            SetModel(game);
    }

    /// <summary>Follows the model, and shows how things stand.</summary>
    protected abstract void OnGame();

    protected void Follow(Signal signal, Action listener) => _listeners.Add(signal, listener);

    protected void Follow<T>(Signal<T> signal, Action<T> listener) => _listeners.Add(signal, listener);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _listeners.Remove();
    }
}
