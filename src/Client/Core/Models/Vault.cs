/*
 * Turns texts into Base64 with AES-GCM, which also detects changes to the result. Lock and Unlock
 * share one layout through Split: nonce, tag, ciphertext; changing it or the sizes makes texts
 * locked earlier unreadable. The constructor sets the key once: read from a file, newly made and
 * written there, or held only in memory.
 */
using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Client.Core;

/// <summary>Encrypts texts with a key that was made on this device and never leaves it.</summary>
public sealed class Vault
{
    private const int KeySize = 32;

    private readonly byte[] _key;

    /// <param name="keyFile">The path of the key; null for a key that lasts as long as the program.</param>
    public Vault(string? keyFile)
    {
        _key = keyFile == null ? RandomNumberGenerator.GetBytes(KeySize) : ReadOrMake(keyFile);
    }

    /// <summary>
    /// Without Folders in the scene the key isn't stored, so a text locked in one run can't be
    /// unlocked in the next.
    /// </summary>
    public static Vault Current =>
        Scene.Current.Single(() =>
            new Vault(Scene.Current.Single<Folders>() is { } folders ? Path.Combine(folders.Data, "key") : null)
        );

    public string Lock(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var box = new byte[AesGcm.NonceByteSizes.MaxSize + AesGcm.TagByteSizes.MaxSize + plain.Length];
        var (nonce, tag, cipher) = Split(box);
        // GCM needs a new nonce for each text under the same key. The spans are views of the box,
        // so this already writes into the result.
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(_key, tag.Length);
        aes.Encrypt(nonce, plain, cipher, tag);
        return Convert.ToBase64String(box);
    }

    /// <summary>Decrypts a text; empty when it wasn't encrypted with this key.</summary>
    public string Unlock(string locked)
    {
        try
        {
            var (nonce, tag, cipher) = Split(Convert.FromBase64String(locked));
            var plain = new byte[cipher.Length];
            using var aes = new AesGcm(_key, tag.Length);
            aes.Decrypt(nonce, cipher, tag, plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception error) when (error is FormatException or CryptographicException or ArgumentException)
        {
            // Malformed Base64, a box under 28 bytes (12 for the nonce, 16 for the tag) and a
            // failed tag check all end here. A locked empty text gives the same result.
            return "";
        }
    }

    private static Box Split(Span<byte> box)
    {
        var nonce = AesGcm.NonceByteSizes.MaxSize;
        var tag = AesGcm.TagByteSizes.MaxSize;
        return new Box(box[..nonce], box.Slice(nonce, tag), box[(nonce + tag)..]);
    }

    /// <summary>
    /// A file of another length is overwritten with a new key, after which texts locked with the
    /// old one unlock as empty.
    /// </summary>
    private static byte[] ReadOrMake(string file)
    {
        if (File.Exists(file) && File.ReadAllBytes(file) is { Length: KeySize } known)
            return known;
        var key = RandomNumberGenerator.GetBytes(KeySize);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var stream = new FileStream(file, options);
        stream.Write(key);
        return key;
    }

    /// <summary>
    /// A tuple can't hold spans, hence a ref struct with its own Deconstruct.
    /// </summary>
    private readonly ref struct Box(Span<byte> nonce, Span<byte> tag, Span<byte> cipher)
    {
        private readonly Span<byte> _nonce = nonce;
        private readonly Span<byte> _tag = tag;
        private readonly Span<byte> _cipher = cipher;

        public void Deconstruct(out Span<byte> nonce, out Span<byte> tag, out Span<byte> cipher)
        {
            nonce = _nonce;
            tag = _tag;
            cipher = _cipher;
        }
    }
}
