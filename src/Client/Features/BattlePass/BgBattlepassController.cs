namespace Kestrune.Client.Features.BattlePass;

/// <summary>Battle passes; no plan is active.</summary>
public class BgBattlepassController
{
    /// <summary>The server counts what belongs to a battle pass.</summary>
    public void TryUpdateBattlepassFromGoods(QuillmarGoodsList goods) { }
}
