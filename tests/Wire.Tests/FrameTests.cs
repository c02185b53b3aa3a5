/*
 * Checks that FrameReader finds the borders of payloads packed by Frame, each led by its length in
 * two bytes. Pack builds the frames and Trickle hands them out in small pieces, as a network may.
 * A stream that ends between frames gives null, while one that ends within a frame or announces
 * too much throws.
 */
using System.Text;

namespace Kestrune.Wire.Tests;

/// <summary>Tests how messages are told apart in a stream of bytes.</summary>
public sealed class FrameTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(70_000)]
    public async Task Payloads_come_out_whole_however_the_bytes_arrive(int chunk)
    {
        // The long payload has 3 + (MaxPayload - 4) + 1 characters, exactly the largest size
        // allowed. The empty one must come out as an empty payload and not as the end.
        string[] payloads = ["XX", "", "X", "G4{1,{5,3},7}", "L1{" + new string('a', Frame.MaxPayload - 4) + "}", "XX"];
        var reader = new FrameReader(new Trickle([.. payloads.SelectMany(Pack)], chunk));
        foreach (var payload in payloads)
            Assert.Equal(payload, Encoding.UTF8.GetString((await reader.ReadAsync())!));
        Assert.Null(await reader.ReadAsync());
    }

    /// <summary>
    /// The first input announces 2 bytes and brings 1, and the second ends inside the length. The
    /// third begins with 0x4745 = 18245, more than the 16384 allowed here.
    /// </summary>
    [Theory]
    [InlineData("000258", typeof(EndOfStreamException))]
    [InlineData("00", typeof(EndOfStreamException))]
    [InlineData("474554202F", typeof(InvalidDataException))]
    public async Task Nonsense_and_broken_ends_are_told_apart(string hex, Type error)
    {
        var reader = new FrameReader(new MemoryStream(Convert.FromHexString(hex)), maxPayload: 16 * 1024);
        await Assert.ThrowsAsync(error, async () => await reader.ReadAsync());
    }

    [Fact]
    public void The_length_goes_first_with_its_high_byte_in_front()
    {
        Assert.Equal("00025858", Convert.ToHexString(Pack("XX")));
        Assert.False(Frame.TryPack(new byte[Frame.MaxPayload + 1], out _));
    }

    private static byte[] Pack(string payload)
    {
        Assert.True(Frame.TryPack(Encoding.UTF8.GetBytes(payload), out var frame));
        return frame;
    }

    private sealed class Trickle(byte[] bytes, int chunk) : MemoryStream(bytes)
    {
        /// <summary>
        /// Cutting the buffer to the chunk size forces short reads, so with a chunk of 1 even the
        /// two length bytes arrive separately.
        /// </summary>
        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancel = default) =>
            base.ReadAsync(buffer[..Math.Min(chunk, buffer.Length)], cancel);
    }
}
