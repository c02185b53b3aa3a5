using SkiaSharp;

namespace Kestrune.Client.Features.Quests;

/// <summary>Shows dots that run along the path of the cannon's next ball.</summary>
public sealed class QuestAimView : Component
{
    private const float Between = 17;
    private const double TimeToTarget = 1.2;

    [FromView]
    private readonly Template _dot = null!;

    /// <param name="way">The path of the ball; null to remove the dots.</param>
    /// <param name="end">The distance before the path's end at which the dots disappear.</param>
    public void Show(MotionPath? way, float end = 0)
    {
        Node.DestroyChildren();
        Node.Tween().Kill();
        if (way == null)
            return;
        var dots = Enumerable.Range(0, (int)(way.Length / Between)).Select(_ => _dot.Create(Node)).ToArray();
        Node.Tween().Number(0, 1, TimeToTarget, Run).Loop();

        void Run(double part)
        {
            foreach (var (i, dot) in dots.Index())
            {
                var share = (i / (float)dots.Length + (float)part) % 1;
                dot.Position = way.At(share);
                dot.Active = SKPoint.Distance(dot.Position, way.At(1)) > end;
            }
        }
    }
}
