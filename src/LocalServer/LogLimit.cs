namespace Kestrune.LocalServer;

/// <summary>Limits how much the log grows, since clients write or cause much of what is in it.</summary>
internal sealed class LogLimit(Action<string> log, TimeProvider time)
{
    private const int LongestEntry = 12_100;
    private const int LettersAnHour = 500_000;

    private readonly Lock _gate = new();
    private long _begun = time.GetTimestamp();
    private int _written;

    public void Write(string text)
    {
        lock (_gate)
        {
            if (time.GetElapsedTime(_begun) >= TimeSpan.FromHours(1))
                (_begun, _written) = (time.GetTimestamp(), 0);
            if (_written >= LettersAnHour)
                return;
            text = text.Length > LongestEntry ? text[..LongestEntry] : text;
            _written += text.Length;
            if (_written >= LettersAnHour)
                text += "\nThere is more than an hour's log can hold; the rest is left out.";
        }
        log(text);
    }
}
