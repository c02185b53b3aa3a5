namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The part of the dice board's controller that finds views and pictures.</summary>
public abstract partial class BaseMonopolyController
{
    private const string FTUE_TEMPLATE_NAME = "MonopolyMainFtue";
    private const string Boss = "boss_";
    private const string Background = "background_";

    public IBoardView? GetBoardView() => GetSubView<IBoardView>();

    public ICameraView? GetCameraView() => GetSubView<ICameraView>();

    public IRollButton? GetRollButtonView() => GetSubView<IRollButton>();

    public Template? GetBossTemplate() => GetTemplateByTier(Boss);

    public Template? GetBackgroundTemplate() => GetTemplateByTier(Background);

    public Template? GetTilesTemplate() => FindTemplate("tiles");

    public Template? GetMainFTUETemplate() => FindTemplate(FTUE_TEMPLATE_NAME);

    /// <summary>The view to place on a tile, which shows the tile's prize or effect.</summary>
    public Template? GetTileGoodsTemplate(int tileId)
    {
        var type = GetTileType(tileId);
        return FindTemplate(type == eTileType.realGood ? GetTileGoods(tileId)!.Goods[0].GoodName : $"{type}");
    }

    /// <summary>The picture of a tier's boss in one of two versions: on for the present tier, off for any other.</summary>
    public Sprite? GetBossIcon(int tier, bool isOn)
    {
        var state = isOn ? "on" : "off";
        for (var cycled = GetTierCycledIndex(tier); cycled > 0; cycled--)
        {
            if (skin?.sprites.GetValueOrDefault($"bossIcon_{cycled}_{state}") is { } icon)
                return icon;
            QuillmarLogger.Error($"No bossIcon_{cycled}_{state} sprite");
        }
        return null;
    }

    /// <summary>
    /// The number by which the looks of a tier are found, from 1. After the last tier of the plan, the looks begin again with the
    /// first.
    /// </summary>
    public int GetTierCycledIndex(int tier)
    {
        if (tier == 0)
        {
            QuillmarLogger.Error("Invalid tier");
            return 1;
        }
        var cycled = tiersAmount == 0 ? tier : tier % tiersAmount;
        return cycled == 0 ? tiersAmount : cycled;
    }

    /// <summary>Finds the present tier's view of a kind, or else the view of the nearest earlier tier that has one.</summary>
    private Template? GetTemplateByTier(string prefix)
    {
        for (var tier = GetTierCycledIndex(currentTier); tier > 0; tier--)
        {
            if (skin?.viewTemplates.GetValueOrDefault($"{prefix}{tier}") is { } template)
                return template;
            QuillmarLogger.Debug($"No {prefix} prefab for tier {tier}");
        }
        QuillmarLogger.Error($"No {prefix} prefab at all");
        return null;
    }
}
