/*
 * Holds the vouchers in a list and reports changes through callbacks. Adding or using a voucher
 * raises the callback for that single change first, and onVouchersChange last, when the list is up
 * to date. An unknown id or a null voucher is only reported as an error, and raises nothing.
 */
namespace Kestrune.Client.Lobby;

/// <summary>The player's vouchers, which pay for games.</summary>
public class VoucherGroupModel
{
    public Action? onVouchersChange { get; set; }

    public Action<VoucherModel>? onVoucherAdded { get; set; }

    public Action<VoucherModel>? onVoucherUsed { get; set; }

    public Action<VoucherModel>? onVoucherRemoved { get; set; }

    public List<VoucherModel> vouchers { get; set; } = [];

    /// <summary>
    /// Keeps the given list itself, not a copy, and raises no callback for single vouchers.
    /// </summary>
    public void UpdateVouchers(List<VoucherModel> list)
    {
        vouchers = list;
        onVouchersChange.SafeInvoke();
    }

    public void AddVoucher(VoucherModel voucher)
    {
        var index = vouchers.FindIndex(known => known.id == voucher.id);
        if (index < 0)
        {
            vouchers.Add(voucher);
            onVoucherAdded.SafeInvoke(voucher);
        }
        else
        {
            Bg.ReportError($"AddVoucher: already have voucher with this id: {voucher.id} - replacing it");
            // The new voucher takes the old one's place, without onVoucherAdded.
            vouchers[index] = voucher;
        }
        onVouchersChange.SafeInvoke();
    }

    public void UseVoucher(int id)
    {
        if (vouchers.Find(voucher => voucher.id == id) is { } held)
            UseVoucher(held);
        else
            Bg.ReportError($"UseVoucher: no voucher exists with that id: {id}");
    }

    public void UseVoucher(VoucherModel? voucher)
    {
        if (voucher == null)
        {
            Bg.ReportError("Voucher could not be found");
            return;
        }
        voucher.quantity--;
        // Comes before the removal: a voucher with quantity 1 is still listed here, with 0.
        onVoucherUsed.SafeInvoke(voucher);
        if (voucher.quantity < 1)
        {
            vouchers.Remove(voucher);
            onVoucherRemoved.SafeInvoke(voucher);
        }
        onVouchersChange.SafeInvoke();
    }
}
