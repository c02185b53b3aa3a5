using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>What became of a request.</summary>
/// <param name="success">Whether an answer came at all; what the service made of the request stands in the answer.</param>
/// <param name="jsonNode">The answer.</param>
public sealed class Response(bool? success = null, JsonNode? jsonNode = null)
{
    public bool Success => success == true;

    public JsonNode? JsonNode => jsonNode;
}

/// <summary>Hears whether the service has accepted a request, and its answer.</summary>
public delegate void ResponseDelegate(bool accepted, JsonNode? answer);
