namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// Base of the views of a mini-game. Each time that the server tells the progress, they get a new model, and listen to it from
/// then on.
/// </summary>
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

    /// <summary>Called with each new model: listens to it, and shows the progress.</summary>
    protected abstract void OnGame();

    protected void Follow(Signal signal, Action listener) => _listeners.Add(signal, listener);

    protected void Follow<T>(Signal<T> signal, Action<T> listener) => _listeners.Add(signal, listener);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _listeners.Remove();
    }
}
