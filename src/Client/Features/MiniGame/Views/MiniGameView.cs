namespace Kestrune.Client.Features.MiniGame;

/// <summary>The popup with the mini-game. Offers of gems open over it.</summary>
public sealed class MiniGameView : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Called when the server has told the player's progress: hands the new model to all views.</summary>
    public void SetModel(MiniGameModel model)
    {
        foreach (var part in Node.FindAll<IModelReceiver<MiniGameModel>>(includeInactive: true))
            part.SetModel(model);
    }

    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId == BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS;
}
