namespace Kestrune.LocalServer;

/// <summary>Long layouts, written as position and value; the places between them go out empty.</summary>
public static class Positions
{
    public static object[] Fill(Dictionary<int, object> values)
    {
        var filled = Enumerable.Repeat<object>("", values.Keys.Max() + 1).ToArray();
        foreach (var (position, value) in values)
            filled[position] = value;
        return filled;
    }
}
