namespace Kestrune.Client.Features.MiniGame;

/// <summary>The popup with the mini-game. Offers of gems lie on it.</summary>
public sealed class MiniGameView : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId == BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS;
}
