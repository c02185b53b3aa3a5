/*
 * Reads the vouchers by position, drops those that have expired, and passes the rest to the
 * voucher group in a single call.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Received with the vouchers that the player can use now.</summary>
public class GetVouchersDataCommand : CommandBase
{
    public const int ID_IDX = 0;
    public const int VALUE_IDX = 1;
    public const int QUANTITY_IDX = 2;
    public const int EXPIRY_DATE_IDX = 3;
    public const int VARIANT_LIST_IDX = 4;
    public const int SUB_VARIANT_LIST_IDX = 5;
    public const int GAME_MODE_LIDT_IDX = 6;
    public const int DESCRIPTION_IDX = 7;

    public override string Code => "V1";

    public static VoucherModel? DeserializeVoucher(CompositeParam data)
    {
        var voucher = new VoucherModel
        {
            id = data.GetInt(ID_IDX),
            value = data.GetInt(VALUE_IDX),
            quantity = data.GetInt(QUANTITY_IDX),
            expirationDate = data.GetLong(EXPIRY_DATE_IDX),
            variants = Group(data, VARIANT_LIST_IDX)?.ToIntList() ?? [],
            subVariants = Group(data, SUB_VARIANT_LIST_IDX)?.ToIntList() ?? [],
            gameModes = Group(data, GAME_MODE_LIDT_IDX)?.ToStringList() ?? [],
            description = data.GetString(DESCRIPTION_IDX),
        };
        // The expiry second itself no longer counts: with an expiry of 100, a voucher is kept at
        // 99 and dropped at 100.
        return Now.Seconds < voucher.expirationDate ? voucher : null;
    }

    public override void Execute(MMessage message)
    {
        // Without a group in first place the vouchers stay as they are. If all have expired,
        // UpdateVouchers still gets an empty list, since the last OfType removes the nulls from
        // DeserializeVoucher.
        if (message.Count > 0 && message[0] is CompositeParam vouchers)
            Bg.M.voucherGroup.UpdateVouchers([
                .. vouchers.Params.OfType<CompositeParam>().Select(DeserializeVoucher).OfType<VoucherModel>(),
            ]);
    }

    /// <summary>
    /// A position beyond the end, or one that holds no group, gives null, which the caller turns
    /// into an empty list.
    /// </summary>
    private static CompositeParam? Group(CompositeParam data, int index) =>
        index < data.Count ? data[index] as CompositeParam : null;
}
