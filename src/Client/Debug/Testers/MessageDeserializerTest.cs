using System.Text.Json;
using Kestrune.Client.Comms.Experimantal;

namespace Kestrune.Client.Debug;

/// <summary>Cheats that read messages: a sample with values of many types, or one that is typed.</summary>
[CheatClass("Wire")]
public static class MessageDeserializerTest
{
    private const string Numbers = "{0,1,2,3,4,5}";
    private const string Sample = "{999,bellllow world,1111}";
    private const string Tuple = "{999,1,1111}";

    /// <summary>Writes tuples with their values, which are fields.</summary>
    private static readonly JsonSerializerOptions Format = new() { IncludeFields = true };

    /// <summary>The enumeration in the sample message.</summary>
    [Root]
    public enum E1
    {
        Good = 1,
        Bad = 2,
        Maybe = 3,
    }

    /// <summary>The record that <see cref="Foo"/> has read last.</summary>
    public static M1? m1 { get; private set; }

    [CheatMethod]
    public static void Foo()
    {
        m1 = MessageDeserializer.Deserialize<M1>(
            new StringDecoder().Decode(
                $"XX{{666,hello world,1.2345,1,{Numbers},{{{Numbers},{Numbers},{Numbers}}},,,123"
                    + $",{{{Sample},{Sample},{Sample}}},1,,{{765,ghghghghghg world,333}},{{}},,{{25,1,999}}"
                    + $",{{{Tuple},{Tuple},{Tuple}}},{{}}}}"
            )
        );
        Bg.Report(JsonSerializer.Serialize(m1, Format));
    }

    /// <summary>Lets the client receive a message, as if the server had sent it.</summary>
    /// <param name="message">The message, such as <c>P4(0~1)</c>, with brackets for braces and ~ for commas.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void Receive(string message) =>
        Bg.C.commander.ExecuteCommand(new StringDecoder().Decode(FormatUtils.ConvertJSONChars(message)));

    /// <summary>Logs in again, and logs what the answer says of the player.</summary>
    [CheatMethod]
    public static void LogLogin()
    {
        Bg.C.commander.OnNextExecution(LoginCommand.CODE)
            .Then(answer => Bg.Report($"{MessageDeserializer.Deserialize<LoginCommand.Reply>(answer)}"))
            .DoneQuietly();
        Bg.C.lobby.LoginRequest(fullLogin: true).DoneQuietly();
    }

    /// <summary>A record inside <see cref="M1"/>.</summary>
    [Root]
    public record struct M2
    {
        [Index(0)]
        public int i { get; set; }

        [Index(1)]
        public string? s { get; set; }

        [Index(2)]
        public float f { get; set; }
    }

    /// <summary>The record for the sample message, with members of many types.</summary>
    [Root]
    public sealed record M1
    {
        [Index(0)]
        public int i { get; set; }

        [Index(1)]
        public string? s { get; set; }

        [Index(2)]
        public float f { get; set; }

        [Index(3)]
        public bool b { get; set; }

        [Index(4)]
        public List<int>? li { get; set; }

        [Index(5)]
        public List<List<int>>? mi { get; set; }

        [Index(6)]
        public int nullInt { get; set; }

        [Index(7)]
        public int? nullInt1 { get; set; }

        [Index(8)]
        public int? nullInt2 { get; set; }

        /// <summary>Stays null, since it has no index in the message.</summary>
        public int? nullInt3 { get; set; }

        [Index(9)]
        public List<M2>? lo { get; set; }

        [Index(10)]
        public E1 e1 { get; set; }

        [Index(11)]
        public E1? e2 { get; set; }

        [Index(12)]
        public M2 lo2 { get; set; }

        [Index(13)]
        public M2? lo3 { get; set; }

        [Index(14)]
        public M2 lo4 { get; set; }

        [Index(15)]
        public (int index, bool foo, float bar) tupple1 { get; set; }

        [Index(16)]
        public List<(int index, bool foo, float bar)>? tuppleList { get; set; }

        [Index(17)]
        public (int index, bool foo, float bar)? tupple3 { get; set; }
    }
}
