namespace Studio.Engine;

/// <summary>The offset, scale, opacity and rotation of one letter of an animated text. In canvas units, y down.</summary>
public readonly record struct LetterPose(float X = 0, float Y = 0, float Scale = 1, float Alpha = 1, float Degrees = 0)
{
    public static LetterPose Rest { get; } = new(0);
}

/// <summary>Returns the pose of a letter by its index. Spaces aren't counted.</summary>
public delegate LetterPose LetterMotion(int letter);
