namespace Studio.Engine;

/// <summary>Where and how one letter of a moving text shows, beside its resting place. Lengths are canvas units, y down.</summary>
public readonly record struct LetterPose(float X = 0, float Y = 0, float Scale = 1, float Alpha = 1, float Degrees = 0)
{
    public static LetterPose Rest { get; } = new(0);
}

/// <summary>Tells the pose of a letter by its number; spaces have none.</summary>
public delegate LetterPose LetterMotion(int letter);
