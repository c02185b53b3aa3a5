using System.IO.Compression;
using System.Text;

namespace Kestrune.Client.Util;

/// <summary>Makes long texts short.</summary>
public static class GZipCompressor
{
    /// <returns>The packed text in Base64.</returns>
    public static string CompressString(string text)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionMode.Compress))
            gzip.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(packed.ToArray());
    }
}
