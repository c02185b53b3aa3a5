/*
 * Decodes short message texts with StringDecoder, has MessageDeserializer fill small private
 * classes from them and compares the members with expected values. A member's Index attribute
 * gives its place among the values between the outer braces, counted from 0, and may name the
 * message it holds for. The classes at the end are the fixtures: Reply covers the forms of value,
 * Moved a place that depends on the message, and Wrong a type that can't be read.
 */
using Kestrune.Client.Comms.Experimantal;

namespace Kestrune.Client.Tests.Comms;

/// <summary>Reading messages into classes whose members state their places in the message.</summary>
public sealed class MessageDeserializerTests
{
    [Root]
    private enum Kind
    {
        None = 0,
        Great = 2,
    }

    [Fact]
    public void Every_form_of_value_is_read()
    {
        // Place 2 is empty, so rank stays null; place 3 holds 2, which becomes Kind.Great; the 1
        // at place 8 is read as true.
        var reply = Read<Reply>(
            "B2{7,Mia,,2,{a,,c},{{1,2},{3}},{{5,C},{,},{6,G}},{{1,3,500},{4,9,20}},1,{1,2,3,4,5,6,7,8,nine}}"
        );
        Assert.Equal(
            (7L, "Mia", (int?)null, Kind.Great, true),
            (reply.id, reply.name, reply.rank, reply.kind, reply.own)
        );
        Assert.Equal(["a", "", "c"], reply.letters!);
        Assert.Equal(
            [
                [1, 2],
                [3],
            ],
            reply.numbers!
        );
        // The element "{,}" still yields a Good with both members at their defaults, so the list
        // keeps its three entries.
        Assert.Equal([(5, "C"), (0, null), (6, "G")], reply.goods!.Select(good => (good.quantity, good.type)));
        Assert.Equal([(1, 3, 500L), (4, 9, 20L)], reply.prizes!);
        // C# nests a tuple of nine: the eighth and ninth values lie in a second tuple in its Rest
        // field, which the reader has to fill as well.
        Assert.Equal((1, 2, 3, 4, 5, 6, 7, 8, "nine"), reply.many);
    }

    [Fact]
    public void What_a_message_lacks_or_leaves_empty_keeps_its_default()
    {
        // Place 0 is there but empty, and the message ends after place 2, so both ways of lacking
        // a value are covered.
        var reply = Read<Reply>("B2{,Mia,4}");
        Assert.Equal((0L, "Mia", 4, Kind.None), (reply.id, reply.name, reply.rank, reply.kind));
        Assert.Null(reply.letters);
    }

    [Theory]
    [InlineData("B2{a,b,c}", "c")]
    [InlineData("B3{a,b,c}", "b")]
    public void A_member_may_stand_elsewhere_in_other_messages(string text, string expected) =>
        Assert.Equal(expected, Read<Moved>(text).value);

    [Fact]
    public void What_no_message_can_say_is_a_failure()
    {
        // The failure comes back as a result whose error names the type that can't be read, not as
        // an exception.
        var result = MessageDeserializer.TryDeserialize<Wrong>(new StringDecoder().Decode("B2{1}"));
        Assert.Equal((false, $"Not:{typeof(Uri)}"), (result.isSuccess, result.error!.Message));
        Assert.Throws<ArgumentException>(() => new IndexAttribute(0, " "));
    }

    private static T Read<T>(string text)
        where T : new() => MessageDeserializer.Deserialize<T>(new StringDecoder().Decode(text));

    private sealed class Reply
    {
        [Index(0)]
        public long id = 0;

        [Index(1)]
        public string? name { get; init; }

        [Index(2)]
        public int? rank { get; init; }

        [Index(3)]
        public Kind kind { get; init; }

        [Index(4)]
        public List<string>? letters { get; init; }

        [Index(5)]
        public List<List<int>>? numbers { get; init; }

        [Index(6)]
        public List<Good>? goods { get; init; }

        [Index(7)]
        public List<(int, int, long)>? prizes { get; init; }

        [Index(8)]
        public bool own { get; init; }

        [Index(9)]
        public (int, int, int, int, int, int, int, int, string) many { get; init; }
    }

    [Root]
    private sealed class Good
    {
        [Index(0)]
        public int quantity { get; init; }

        [Index(1)]
        public string? type { get; init; }
    }

    private sealed class Moved
    {
        /// <summary>
        /// The place given for "B2" wins in that message, so "{a,b,c}" yields "c"; in others the
        /// place without a name holds and yields "b".
        /// </summary>
        [Index(2, "B2")]
        [Index(1)]
        public string? value { get; init; }
    }

    private sealed class Wrong
    {
        [Index(0)]
        public Uri? address { get; init; }
    }
}
