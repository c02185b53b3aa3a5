using System.Net;

namespace Kestrune.LocalServer;

/// <summary>Where a client comes from: all who share a line to the network are one house.</summary>
internal static class House
{
    /// <summary>A house has the whole lower half of such an address to itself.</summary>
    private const int SharedBytes = 8;

    /// <returns>Nothing for this machine.</returns>
    public static string Of(IPAddress? address)
    {
        if (address is { IsIPv4MappedToIPv6: true })
            address = address.MapToIPv4();
        if (address is null || IPAddress.IsLoopback(address))
            return "";
        var bytes = address.GetAddressBytes();
        return Convert.ToHexString(bytes, 0, Math.Min(bytes.Length, SharedBytes));
    }
}
