namespace Kestrune.Client.Lobby;

/// <summary>A voucher that pays for games at tables with a certain stake.</summary>
public class VoucherModel
{
    public int id { get; set; }

    public long value { get; set; }

    public int quantity { get; set; }

    /// <summary>The end of the voucher in Unix seconds.</summary>
    public long expirationDate { get; set; }

    public bool isExpired => expirationDate <= Now.Seconds;

    public List<int> variants { get; set; } = [];

    public List<int> subVariants { get; set; } = [];

    public List<string> gameModes { get; set; } = [];

    public string? description { get; set; }
}
