namespace Studio.Engine;

/// <summary>One axis of a scroll view: position and movement of its content, in units from the start.</summary>
internal sealed class ScrollAxis
{
    private const float KeptSpeedPerSecond = 0.135f;
    private const float SpringStrength = 13;
    private const float RubberStrength = 0.55f;
    private const float Rest = 12;

    /// <summary>The scroll position. It is negative while the content is pulled beyond its start.</summary>
    public float Position { get; set; }

    /// <summary>Units per second.</summary>
    public float Speed { get; set; }

    /// <summary>The maximum position at which the content still fills the view.</summary>
    public float Limit { get; set; }

    public float ViewSize { get; set; }

    /// <summary>The position to which the mouse wheel scrolls.</summary>
    public float? Goal { get; set; }

    /// <summary>How far the content is pulled beyond its nearer end, with a sign.</summary>
    public float Pull => Position < 0 ? Position : MathF.Max(0, Position - Limit);

    public bool IsMoving => Speed != 0 || Goal is not null || Pull != 0;

    public float Clamp(float position) => Math.Clamp(position, 0, Limit);

    /// <summary>Returns the content's position while it is dragged to a position. Beyond the ends it moves less and less.</summary>
    public float Held(float position, bool isElastic)
    {
        float inside = Clamp(position);
        float over = MathF.Abs(position - inside);
        return over == 0 || ViewSize <= 0 || !isElastic ? inside : inside + MathF.Sign(position - inside) * (1 - 1 / (over * RubberStrength / ViewSize + 1)) * ViewSize;
    }

    /// <summary>Returns the drag position that corresponds to the content's current position.</summary>
    public float Finger()
    {
        float pull = MathF.Min(MathF.Abs(Pull), ViewSize * 0.95f);
        return pull == 0 ? Position : Clamp(Position) + MathF.Sign(Pull) * (1 / (1 - pull / ViewSize) - 1) * ViewSize / RubberStrength;
    }

    /// <summary>Continues a fling, or springs back from beyond an end.</summary>
    public void Step(float seconds)
    {
        if (Goal is { } goal)
        {
            goal = Clamp(goal);
            Position += (goal - Position) * (1 - MathF.Exp(-16 * seconds));
            if (MathF.Abs(goal - Position) < 0.5f)
            {
                Position = goal;
                Goal = null;
            }
        }
        else if (Pull != 0)
        {
            // A critically damped spring with an exact solution, so that slow frames don't make it oscillate.
            float end = Clamp(Position);
            float way = Position - end;
            float push = Speed + SpringStrength * way;
            float fade = MathF.Exp(-SpringStrength * seconds);
            Position = end + (way + push * seconds) * fade;
            Speed = (Speed - SpringStrength * push * seconds) * fade;
            if (MathF.Abs(Position - end) < 0.5f && MathF.Abs(Speed) < Rest)
            {
                Position = end;
                Speed = 0;
            }
        }
        else if (Speed != 0)
        {
            float kept = MathF.Pow(KeptSpeedPerSecond, seconds);
            Position += Speed * (1 - kept) / -MathF.Log(KeptSpeedPerSecond);
            Speed = MathF.Abs(Speed * kept) < Rest ? 0 : Speed * kept;
        }
    }

    /// <summary>Stops the movement at the end of the content instead of beyond it.</summary>
    public void Halt()
    {
        if (Pull != 0)
        {
            Position = Clamp(Position);
            Speed = 0;
        }
    }

    public void Stop()
    {
        Speed = 0;
        Goal = null;
    }
}
