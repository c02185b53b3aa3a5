using System.Runtime.CompilerServices;

namespace Kestrune.LocalServer;

/// <summary>One side's checkers by place, in its own direction: bar 25, points 24 to 1, borne off 0.</summary>
[InlineArray(Places)]
public struct Checkers
{
    public const int Places = 26;

    /// <summary>The most checkers that a side can have. In a short game it has fewer.</summary>
    public const int Most = 15;
    public const int Off = 0;
    public const int Bar = 25;

    /// <summary>The highest pip count: that of a side with all checkers on the bar.</summary>
    public const int MostPips = Most * Bar;

    /// <summary>The highest point of the home board.</summary>
    public const int Home = 6;

    private sbyte _first;

    /// <summary>The place of the rearmost checker; 0 when all are off.</summary>
    public readonly int Rearmost
    {
        get
        {
            var place = Bar;
            while (place > Off && this[place] == 0)
                place--;
            return place;
        }
    }

    /// <summary>How many checkers aren't borne off yet.</summary>
    public readonly int Left
    {
        get
        {
            var left = 0;
            for (var place = 1; place <= Bar; place++)
                left += this[place];
            return left;
        }
    }

    /// <summary>The pip count: how many steps of one point it takes to bear off everything.</summary>
    public readonly int Pips
    {
        get
        {
            var pips = 0;
            for (var place = 1; place <= Bar; place++)
                pips += place * this[place];
            return pips;
        }
    }
}
