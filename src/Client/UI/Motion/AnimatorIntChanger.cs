namespace Kestrune.Client.UI;

/// <summary>
/// Changes a whole number of the animator on the same node whenever a state calls <c>ChangeInt</c>: to the next number, or a
/// random one. The next state may depend on it.
/// </summary>
public sealed class AnimatorIntChanger : Component
{
    public string intParamaterName { get; set; } = "";

    /// <summary>The highest number, after which 0 follows.</summary>
    public int maxValue { get; set; }

    public bool isRandom { get; set; }

    /// <summary>Whether a random number differs from the one before, if there is more than one.</summary>
    public bool dontRandomizeToSameValue { get; set; }

    protected override void OnCreate()
    {
        var animator = Node.GetOrAdd<Animator>();
        animator.On("ChangeInt", () => animator.Set(intParamaterName, Change((int)animator.Get(intParamaterName))));
    }

    private int Change(int current) => isRandom ? HandleRandomValue(current) : HandleLoopingBehaviour(current);

    private int HandleLoopingBehaviour(int current) => current < maxValue ? current + 1 : 0;

    private int HandleRandomValue(int current)
    {
        if (!dontRandomizeToSameValue || maxValue == 0 || current > maxValue)
            return Random.Shared.Next(maxValue + 1);
        // Chooses one of the other numbers, all with the same probability.
        var value = Random.Shared.Next(maxValue);
        return value < current ? value : value + 1;
    }
}
