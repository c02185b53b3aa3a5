namespace Kestrune.LocalServer;

/// <summary>Limits how much the log grows, since clients write or cause much of what is in it.</summary>
internal sealed class LogLimit(Action<string> log, TimeProvider time)
{
    private const int LongestEntry = 12_100;
    private const int LettersAnHour = 500_000;

    /// <summary>How often an hour's log holds the same entry, so that one client can't fill it with a single mistake.</summary>
    private const int MostRepeats = 20;

    private readonly Lock _gate = new();
    private long _begun = time.GetTimestamp();
    private readonly Dictionary<string, int> _repeats = [];
    private int _written;

    public void Write(string text)
    {
        lock (_gate)
        {
            if (time.GetElapsedTime(_begun) >= TimeSpan.FromHours(1))
            {
                (_begun, _written) = (time.GetTimestamp(), 0);
                _repeats.Clear();
            }
            if (_written >= LettersAnHour)
                return;
            text = text.Length > LongestEntry ? text[..LongestEntry] : text;
            var repeats = _repeats[text] = _repeats.GetValueOrDefault(text) + 1;
            if (repeats > MostRepeats)
                return;
            _written += text.Length;
            if (repeats == MostRepeats)
                text += "\nThis has come often; more of it is left out for up to an hour.";
            if (_written >= LettersAnHour)
                text += "\nThere is more than an hour's log can hold; the rest is left out.";
        }
        log(text);
    }
}
