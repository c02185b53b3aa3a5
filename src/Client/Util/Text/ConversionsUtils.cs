/*
 * Turns text into Base64 and back by way of its UTF-8 bytes.
 */
using System.Text;

namespace Kestrune.Client.Util;

/// <summary>Texts in Base64.</summary>
public static class ConversionsUtils
{
    public static string ToBase64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Invalid Base64 throws a FormatException, but bytes that aren't valid UTF-8 become U+FFFD.
    /// </summary>
    public static string FromBase64(string base64Text) => Encoding.UTF8.GetString(Convert.FromBase64String(base64Text));
}
