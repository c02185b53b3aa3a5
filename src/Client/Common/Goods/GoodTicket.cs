/*
 * Adds a count of missed tickets to what SimpleGood reads from JSON.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>Tickets for tournaments.</summary>
public sealed class GoodTicket(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "T";
    public const string NAME = "ticket";

    public int missed { get; set; }

    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson)
    {
        // The cast relies on the base parser creating a GoodTicket rather than another kind of
        // good.
        var ticket = (GoodTicket)base.ParseFromJson(goodsItemJson);
        // A missing or unreadable "qMd" leaves the count at 0 instead of throwing.
        if (goodsItemJson["eDa"] is JsonObject extra && int.TryParse(extra.Text("qMd"), out var missed))
            ticket.missed = missed;
        return ticket;
    }
}
