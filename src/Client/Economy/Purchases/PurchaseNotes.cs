namespace Kestrune.Client.Economy;

/// <summary>
/// Remembers on this device for which package a product is being bought, as the goods may only come after the next start.
/// </summary>
public sealed class PurchaseNotes
{
    private const string Prefix = "purchase_";

    public void Write(string productId, Note note) => Bg.M.localData.SaveObject(Prefix + productId, note);

    public Note? Read(string productId) => Bg.M.localData.LoadObject<Note>(Prefix + productId);

    public void Delete(string productId) => Bg.M.localData.DeleteKey(Prefix + productId);

    /// <summary>The package and the invoice of a product that is being bought.</summary>
    public sealed record Note(string PackageId, long InvoiceId);
}
