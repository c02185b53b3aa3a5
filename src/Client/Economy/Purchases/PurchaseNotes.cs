namespace Kestrune.Client.Economy;

/// <summary>
/// Remembers on this device which package is being bought, as the goods may only come after the next start. Each product has a
/// note of its latest purchase, and each payment one of its own, since the same product may be bought again meanwhile.
/// </summary>
public sealed class PurchaseNotes
{
    private const string Prefix = "purchase_";

    public void Write(string id, Note note) => Bg.M.localData.SaveObject(Prefix + id, note);

    public Note? Read(string id) => Bg.M.localData.LoadObject<Note>(Prefix + id);

    public void Delete(string id) => Bg.M.localData.DeleteKey(Prefix + id);

    /// <summary>The package and the invoice of a product that is being bought.</summary>
    public sealed record Note(string PackageId, long InvoiceId);
}
