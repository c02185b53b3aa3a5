/*
 * Represents stake vouchers with the tables they are valid for and a local expiry time. Both
 * parsers turn what they receive into an absolute expiry, and a voucher without a time limit gets
 * one far in the future, so readers of ExpiryDateTime need no special case for it.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>Vouchers that pay the stake of a game at certain tables.</summary>
public sealed class GoodVoucher(
    long quantity = 0,
    int id = 0,
    int entryCost = 0,
    string voucherType = "",
    DateTime expiryDateTime = default,
    TableFilterData? filterData = null
) : QuillmarGood(quantity, id)
{
    public const string CODE = "V";
    public const int PARAM_ENTRY_COST = 3;

    private const int YearsOfThoseThatStay = 100;

    /// <summary>The stake that a voucher pays.</summary>
    public int EntryCost { get; set; } = entryCost;

    public string VoucherType { get; set; } = voucherType;

    public DateTime ExpiryDateTime { get; set; } = expiryDateTime;

    /// <summary>
    /// A null filter is replaced by a new one, so that Equals can call it without a null check.
    /// </summary>
    public TableFilterData TableFilterData { get; set; } = filterData ?? new();

    public override string TypeCode => CODE;

    public override string GoodName => "voucher";

    protected override bool Stacks => true;

    /// <summary>
    /// Expiry times must match exactly, along with stake, type and table filter, for two vouchers
    /// to be equal.
    /// </summary>
    public override bool Equals(QuillmarGood? otherGood) =>
        otherGood is GoodVoucher other
        && base.Equals(other)
        && TableFilterData.Equals(other.TableFilterData)
        && (EntryCost, ExpiryDateTime, VoucherType) == (other.EntryCost, other.ExpiryDateTime, other.VoucherType);

    /// <summary>
    /// No time limit or voucher type is read from a message: the expiry is set 100 years ahead, and
    /// the type stays empty.
    /// </summary>
    public override QuillmarGood ParseFromParam(CompositeParam param) =>
        new GoodVoucher(
            param.GetInt(PARAM_QUANTITY),
            param.GetInt(PARAM_ID),
            param.TryGetInt(PARAM_ENTRY_COST, 0),
            expiryDateTime: Now.Local.AddYears(YearsOfThoseThatStay),
            filterData: TableFilterData.Parse(param)
        );

    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson)
    {
        // The seconds left, counted from now: 3600 expires in an hour, while 0, a negative number
        // or a missing value selects the 100 years.
        var left = goodsItemJson.Long("tLt", 0);
        // The id may come under either key. A missing one counts as 0, so the larger is the one
        // supplied: no "id" and "vId" 42 give 42.
        return new GoodVoucher(
            goodsItemJson.Long("quy", 0),
            Math.Max(goodsItemJson.Int("id"), goodsItemJson.Int("vId")),
            goodsItemJson.Int("vae"),
            goodsItemJson.Text("vTe"),
            left > 0 ? Now.Local.AddSeconds(left) : Now.Local.AddYears(YearsOfThoseThatStay),
            TableFilterData.Parse(goodsItemJson["dFr"] as JsonObject)
        );
    }
}
