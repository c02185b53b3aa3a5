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
