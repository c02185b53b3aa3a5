/*
 * Checks the text form of messages in both directions: a code of two characters, then parameters
 * in braces, split by commas, with inner braces for groups. Encoder output is compared with the
 * expected wire text and fed back to StringDecoder. Further tests fix how odd input is read, which
 * input is refused, how deep groups may nest, and what SafeText removes from typed text.
 */
using System.Text;

namespace Kestrune.Wire.Tests;

/// <summary>Tests how messages are written as bytes and read again.</summary>
public sealed class CodecTests
{
    private readonly Encoder _encoder = new();
    private readonly StringDecoder _decoder = new();

    /// <summary>
    /// A message without parameters has no braces, true is written as 1, and an empty string leaves
    /// nothing between its commas. The letters beyond ASCII take several bytes each in UTF-8.
    /// </summary>
    public static TheoryData<string, MMessage> Messages =>
        new()
        {
            { "XX", QuillmarMessages.Create("XX") },
            { "G4{1,{5,3},7}", QuillmarMessages.Create("G4", 1, new[] { 5, 3 }, 7) },
            { "L1{a,5,1.5,7,{x,y}}", QuillmarMessages.Create("L1", "a", 5, 1.5f, 7L, new[] { "x", "y" }) },
            { "L3{{{1,עדה,{é}}},-1}", QuillmarMessages.Create("L3", Group(Group(1, "עדה", Group("é"))), -1) },
            { "D6{{,1},0.25,,😀}", QuillmarMessages.Create("D6", Group("", true), 0.25, "", "😀") },
        };

    [Theory]
    [MemberData(nameof(Messages))]
    public void A_message_survives_the_wire(string wire, MMessage message)
    {
        var bytes = _encoder.Encode(message);
        Assert.Equal(wire, Encoding.UTF8.GetString(bytes));
        // The texts are compared because the wire does not carry types: 5 and "5" look the same on
        // it.
        Assert.Equal(message.ToString(), _decoder.Decode(bytes).ToString());
    }

    /// <summary>
    /// Empty places count as values, so {} holds one empty string. Text right before or after a
    /// group is dropped, a last value without a closing brace is lost, and what stands between the
    /// code and the first brace or after the last one is ignored.
    /// </summary>
    [Theory]
    [InlineData("L1{}", "''")]
    [InlineData("L1{a,}", "'a' ''")]
    [InlineData("L1{,}", "'' ''")]
    [InlineData("L1{a,{b,c},d}", "'a' ('b' 'c') 'd'")]
    [InlineData("L1{a,{b}}", "'a' ('b')")]
    [InlineData("L1{{b}c,d}", "('b') 'd'")]
    [InlineData("L1{a{b}}", "('b')")]
    [InlineData("L1{a,b", "'a'")]
    [InlineData("L1{a}{b}", "'a'")]
    [InlineData("L1junk{a}", "'a'")]
    public void Odd_groups_decode_by_the_rules(string wire, string parameters) =>
        Assert.Equal(parameters, Show(_decoder.Decode(wire)));

    /// <summary>
    /// A code that is too short, or one followed by text without a proper opening brace, is
    /// refused. TryDecode reports it with a reason, where Decode throws.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("L")]
    [InlineData("L1abc")]
    [InlineData("L1,{a}")]
    [InlineData("L1}")]
    public void Rubbish_is_an_error(string wire)
    {
        Assert.False(_decoder.TryDecode(Encoding.UTF8.GetBytes(wire), out _, out var error));
        Assert.NotEmpty(error);
        Assert.Throws<FormatException>(() => _decoder.Decode(wire));
    }

    [Fact]
    public void Nesting_has_an_end_in_both_directions()
    {
        // Exactly MaxDepth levels are still allowed, both in reading and in writing.
        var deepest = "L1" + new string('{', Decoder.MaxDepth) + new string('}', Decoder.MaxDepth);
        Assert.Equal(deepest, Encoding.UTF8.GetString(_encoder.Encode(_decoder.Decode(deepest))));

        Assert.False(_decoder.TryDecode(Encoding.UTF8.GetBytes("L1" + new string('{', 65_000)), out _, out _));
        var endless = new CompositeParam();
        // The group contains itself, so writing it would never end. The encoder must stop with an
        // exception, since .NET code cannot catch a stack overflow.
        endless.AddParam(endless);
        Assert.Throws<InvalidOperationException>(() => _encoder.Encode(QuillmarMessages.Create("L1", endless)));
    }

    /// <summary>
    /// Commas, braces and control characters would be read as structure or disturb it, so they are
    /// removed, while letters, spaces and emoji stay. Null becomes an empty string.
    /// </summary>
    [Theory]
    [InlineData("Ada", "Ada")]
    [InlineData("a,b{c}\n\u0000", "abc")]
    [InlineData("עדה 😀", "עדה 😀")]
    [InlineData(null, "")]
    public void Outside_text_cannot_change_a_message(string? typed, string value) =>
        Assert.Equal(value, SafeText.Clean(typed));

    private static CompositeParam Group(params object?[] values) => QuillmarMessages.Group(values);

    /// <summary>
    /// Quotes make empty values visible, and parentheses mark groups, which are shown by recursion.
    /// </summary>
    private static string Show(IEnumerable<Param> items) =>
        string.Join(' ', items.Select(item => item is CompositeParam group ? $"({Show(group)})" : $"'{item}'"));
}
