using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>The outcome of a request.</summary>
/// <param name="success">Whether a usable answer came. Whether the service has accepted the request stands in the answer.</param>
/// <param name="jsonNode">The answer of the service.</param>
public sealed class Response(bool? success = null, JsonNode? jsonNode = null)
{
    public bool Success => success == true;

    public JsonNode? JsonNode => jsonNode;
}

/// <summary>Called with whether the service has accepted a request, and with its answer.</summary>
public delegate void ResponseDelegate(bool accepted, JsonNode? answer);
