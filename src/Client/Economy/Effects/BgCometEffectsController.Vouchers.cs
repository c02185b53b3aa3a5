using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>
/// Shows received vouchers, which fly to the table where they are valid, or rise and fade when the table isn't shown.
/// </summary>
public partial class BgCometEffectsController
{
    public const float DURATION_VOUCHER_FLY = 1.2f;

    private const float VoucherTurn = -17.3f;
    private const float VoucherRise = 200;
    private const float VoucherRest = 1;

    /// <param name="obj">The item that stands for the voucher in the list of goods.</param>
    /// <param name="bet">The stake that the voucher pays.</param>
    /// <param name="hideGoodsAfterDelivery">Whether the item itself flies, instead of a picture of it.</param>
    /// <param name="prize">The goods whose amount rises where the voucher arrives; null for no amount.</param>
    public void CreateVoucherEffect(Node obj, long bet, bool hideGoodsAfterDelivery, QuillmarGood? prize = null)
    {
        var start = obj.WorldCenter;
        var voucher = hideGoodsAfterDelivery ? obj : Portrait.Stand(obj, Bg.V.effectsLayer);
        voucher.MoveTo(Bg.V.effectsLayer);
        voucher.Pivot = new SKPoint(0.5f, 0.5f);
        voucher.Scale = new SKPoint(1, 1);
        voucher.WorldPosition = start;
        voucher.Tween().Rotate(VoucherTurn, DURATION_VOUCHER_FLY);
        var target = FindVoucherTarget(bet);
        new PrizeFlight(target == null ? null : prize)
        {
            Delay = VoucherRest,
            Seconds = DURATION_VOUCHER_FLY,
            Ease = Ease.OutSine,
            Fade = HideTime,
        }.Send(
            voucher,
            target ?? start - new SKPoint(0, VoucherRise),
            () =>
            {
                Bg.C.tables.UpdateVouchers();
                voucher.Destroy();
            }
        );
    }

    /// <summary>Where the lobby's table for a stake shows its vouchers; null while that table isn't shown.</summary>
    private static SKPoint? FindVoucherTarget(long bet)
    {
        if (Bg.V.lobby is not { isDisplayed: true } || Bg.C.tables.GetTableViewByBet(bet) is not { } table)
            return null;
        return (table.Node.Descendant("vouchersContainer") ?? table.Node).WorldCenter;
    }
}
