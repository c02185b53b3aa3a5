using System.Net;

namespace Kestrune.LocalServer;

/// <summary>The house from which a client connects: all clients that share an internet connection are one house.</summary>
internal static class House
{
    /// <summary>How many bytes at the beginning of an IPv6 address are the same for all clients in a house.</summary>
    private const int SharedBytes = 8;

    /// <summary>The name by which the server knows the house of an address.</summary>
    /// <returns>Empty for this machine, or without an address.</returns>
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
