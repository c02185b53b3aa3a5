using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Serialization;

namespace Kestrune.Client.Util;

/// <summary>
/// Converts XML to objects. XML with a document type is refused, as that could refer to files or addresses.
/// </summary>
public static partial class XMLTools
{
    private static readonly XmlReaderSettings Strict = new()
    {
        DtdProcessing = DtdProcessing.Prohibit,
        XmlResolver = null,
    };

    /// <summary>
    /// Corrects mistakes in documents that were written by hand: ampersands that aren't escaped, and text around the document.
    /// </summary>
    public static string EncodeAmp(string raw)
    {
        var xml = BareAmpersand().Replace(raw, "&amp;");
        var start = Math.Max(xml.IndexOf('<'), 0);
        var end = xml.LastIndexOf('>');
        return end > start ? xml[start..(end + 1)] : xml[start..];
    }

    /// <summary>Converts an XML document to an object, with an <see cref="XmlSerializer"/>.</summary>
    public static T ParseXmlString<T>(string xml)
        where T : class
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(xml), Strict);
            return (T)new XmlSerializer(typeof(T)).Deserialize(reader)!;
        }
        catch (Exception error)
        {
            QuillmarLogger.Fatal(error);
            throw;
        }
    }

    [GeneratedRegex("&(?!(amp|apos|quot|lt|gt);)")]
    private static partial Regex BareAmpersand();
}
