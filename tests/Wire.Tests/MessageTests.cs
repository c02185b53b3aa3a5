/*
 * Checks how values are read from a message by position and how they are appended to one. One
 * decoded message and its group Numbers are shared by the table Reads, which pairs each call with
 * its value or, if it must fail, with the type of its exception. Values_are_read_by_position runs
 * the pairs; the other tests build messages and compare their text or the error.
 */
namespace Kestrune.Wire.Tests;

/// <summary>Tests how the values of a message are read and added.</summary>
public sealed class MessageTests
{
    /// <summary>
    /// Positions 0 to 6 hold 1, a group with an empty middle, an empty value, an empty group, a
    /// word, a number too large for int, and a group of groups. Position 7 is the first one beyond
    /// the end.
    /// </summary>
    private static readonly MMessage Message = new StringDecoder().Decode(
        "G4{1,{5,,-3},,{},x,99999999999,{{1,2},{},{3}}}"
    );
    /// <summary>
    /// This must stay below Message, because static fields are initialised in the order of the
    /// text.
    /// </summary>
    private static readonly CompositeParam Numbers = Message.GetComp(1);

    /// <summary>
    /// The reads differ in what they forgive. On a message, TryGetInt gives the default only beyond
    /// the end and throws on an empty value; on a group it gives the default for both, but
    /// TryGetLong still throws on an empty one. IsComp beyond the end throws on a message and is
    /// false on a group. ToIntList skips empty values where AsIntList throws, and ToIntMatrix
    /// leaves out the empty row, although that row has a Count of 1.
    /// </summary>
    public static TheoryData<Func<object?>, object?> Reads =>
        new()
        {
            { () => Message.GetInt(0), 1 },
            { () => Message.GetInt(1, 2), -3 },
            { () => Message.GetBool(1, 2), true },
            { () => Message.GetLong(5), 99999999999 },
            { () => Message.GetInt(5), typeof(OverflowException) },
            { () => Message.GetInt(4), typeof(FormatException) },
            { () => Message.GetInt(2), typeof(FormatException) },
            { () => Message.GetInt(1), typeof(InvalidCastException) },
            { () => Message.GetComp(4), typeof(InvalidCastException) },
            { () => Message.GetString(7), typeof(ArgumentOutOfRangeException) },
            { () => Message.GetInt(-1), typeof(ArgumentOutOfRangeException) },
            { () => Message.TryGetInt(7), 0 },
            { () => Message.TryGetInt(7, 8), 8 },
            { () => Message.TryGetInt(2), typeof(FormatException) },
            { () => Numbers.TryGetInt(1, 8), 8 },
            { () => Numbers.TryGetLong(3, 8), 8L },
            { () => Numbers.TryGetLong(1, 8), typeof(FormatException) },
            { () => Message.IsEmpty(2), true },
            { () => Message.IsEmpty(3) && Message.IsEmptyComp(3), true },
            { () => Message.IsFullComp(1) && !Message.IsFullComp(3), true },
            { () => Message.IsEmpty(-1), true },
            { () => Message.IsEmpty(4, 0), typeof(InvalidCastException) },
            { () => Message.IsComp(7), typeof(ArgumentOutOfRangeException) },
            { () => Numbers.IsComp(7), false },
            { () => Message.ContainsComp(6, 1) && !Message.ContainsComp(7), true },
            {
                () => Numbers.ToIntList(),
                new List<int> { 5, -3 }
            },
            { () => Numbers.AsIntList(), typeof(FormatException) },
            { () => Message.GetComp(3).AsIntList(), new List<int>() },
            {
                () => Numbers.ToStringList(),
                new List<string> { "5", "", "-3" }
            },
            {
                () => Message.GetComp(6).ToIntMatrix(),
                new List<List<int>>
                {
                    new() { 1, 2 },
                    new() { 3 },
                }
            },
            {
                () => Message.GetComp(6).Select(row => row.Count).ToList(),
                new List<int> { 2, 1, 1 }
            },
        };

    /// <summary>
    /// Delegates cannot be serialised for test discovery, so the rows are enumerated only when the
    /// test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Reads), DisableDiscoveryEnumeration = true)]
    public void Values_are_read_by_position(Func<object?> read, object? expected)
    {
        // Assert.Throws wants exactly this type, so a derived exception would fail too.
        if (expected is Type error)
            Assert.Throws(
                error,
                () =>
                {
                    read();
                }
            );
        else
            Assert.Equal(expected, read());
    }

    [Fact]
    public void Values_are_appended_in_order()
    {
        var message = QuillmarMessages.Create("L4");
        message.Add("a");
        message.Add(DayOfWeek.Friday);
        message.Add(1.5f);
        // AddComp returns the new group, so "b" lands inside it, behind 3 and 4, and not in the
        // message.
        message.AddComp([3, 4]).Add("b");
        message.Params.AddMatrix([
            [1, 2],
            [3],
        ]);
        message.AddEmptyComp();
        // An empty value at the end shows only as the comma before it.
        message.AddEmpty();
        Assert.Equal("[Message: code=L4, params=a,5,1.5,{3,4,b},{{1,2},{3}},{},]", message.ToString());
        Assert.Equal("[Message: code=L4, params=]", QuillmarMessages.Create("L4").ToString());
    }

    [Theory]
    [InlineData("null params are invalid. index:2", null)]
    [InlineData("Char params are invalid. index:2", 'c')]
    public void A_value_that_cannot_be_carried_is_an_error(string error, object? value)
    {
        // The index in the error counts from 0, so the third value is reported as 2.
        var thrown = Assert.Throws<NotSupportedException>(() => QuillmarMessages.Create("L4", 5, "x", value));
        Assert.Equal(error, thrown.Message);
    }
}
