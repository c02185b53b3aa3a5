namespace Kestrune.Client.Features.MiniGame;

/// <summary>The popup with the mini-game. Offers of gems lie on it.</summary>
public sealed class MiniGameView : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>The server has told anew how the player stands.</summary>
    public void SetModel(MiniGameModel model)
    {
        foreach (var part in Node.FindAll<IModelReceiver<MiniGameModel>>(includeInactive: true))
            part.SetModel(model);
    }

    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId == BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS;
}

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
