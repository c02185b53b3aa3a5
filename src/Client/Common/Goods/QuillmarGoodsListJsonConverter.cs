/*
 * Lets System.Text.Json fill values of type QuillmarGoodsList by passing arrays to
 * QuillmarGoodsJsonParser; another kind of value is logged and read as null.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Kestrune.Client.Common;

/// <summary>Reads lists of goods in JSON that is deserialised to a class. Writing them isn't supported.</summary>
public sealed class QuillmarGoodsListJsonConverter : JsonConverter<QuillmarGoodsList>
{
    public override QuillmarGoodsList? Read(
        ref Utf8JsonReader reader,
        Type typeToConvert,
        JsonSerializerOptions options
    )
    {
        // Parsing consumes the whole value, even one that is then refused, so the deserialiser can
        // continue behind it.
        if (JsonNode.Parse(ref reader) is JsonArray goods)
            return QuillmarGoodsJsonParser.ParseGoodsList(goods);
        QuillmarLogger.Error("Failed to parse QuillmarGoodsList");
        return null;
    }

    public override void Write(Utf8JsonWriter writer, QuillmarGoodsList value, JsonSerializerOptions options)
    {
        QuillmarLogger.Error("Serializing of QuillmarGoodsList was not implemented.");
        // Some value has to be written, as a property's name may already stand in the output.
        writer.WriteNullValue();
    }
}
