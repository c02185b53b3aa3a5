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

    /// <summary>Reads XML as a document, without converting it to an object.</summary>
    public static XmlDocument CreateDoc(string xml)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(xml), Strict);
            var document = new XmlDocument { XmlResolver = null };
            document.Load(reader);
            return document;
        }
        catch (Exception error)
        {
            QuillmarLogger.Error($"xmlString ToXmlDocument  error:{error.Message}");
            throw;
        }
    }

    /// <summary>Converts a document to an object, as <see cref="ParseXmlString"/> does with a text.</summary>
    public static T ParseXmlDoc<T>(XmlDocument document)
        where T : class
    {
        try
        {
            using var reader = new XmlNodeReader(document);
            return (T)new XmlSerializer(typeof(T)).Deserialize(reader)!;
        }
        catch (Exception error)
        {
            QuillmarLogger.Error($"Parse XmlDocument error:{error.Message}");
            throw;
        }
    }

    [GeneratedRegex("&(?!(amp|apos|quot|lt|gt);)")]
    private static partial Regex BareAmpersand();
}
