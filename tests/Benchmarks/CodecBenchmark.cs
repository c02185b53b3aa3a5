/*
 * Times a decoding followed by an encoding for two fixed messages. The UTF-8 bytes are made in
 * Prepare, and one encoder and one decoder serve all calls, so neither counts in the figures.
 */
using System.Text;
using BenchmarkDotNet.Attributes;
using Kestrune.Wire;
using Decoder = Kestrune.Wire.Decoder;
using Encoder = Kestrune.Wire.Encoder;

namespace Kestrune.Benchmarks;

/// <summary>What a typical message costs on its way in and out again.</summary>
[MemoryDiagnoser]
public class CodecBenchmark
{
    private readonly Encoder _encoder = new();
    private readonly Decoder _decoder = new();
    private byte[] _move = [];
    private byte[] _turn = [];

    [GlobalSetup]
    public void Prepare()
    {
        _move = Encoding.UTF8.GetBytes("G4{12345678,1,{120,130},0,{13,8},{5},{{6,1}},3,0,{{13,8},{6,1}}}");
        _turn = Encoding.UTF8.GetBytes(
            "G3{12345678,0,{0,-2,0,0,0,0,5,0,3,0,0,0,-5,5,0,0,0,-3,0,-5,0,0,0,0,2,0,0,0},240,0,0}"
        );
    }

    /// <summary>
    /// Returning the bytes hands them to BenchmarkDotNet, which keeps the work from being optimised
    /// away.
    /// </summary>
    [Benchmark]
    public byte[] Move() => _encoder.Encode(_decoder.Decode(_move));

    [Benchmark]
    public byte[] Turn() => _encoder.Encode(_decoder.Decode(_turn));
}
