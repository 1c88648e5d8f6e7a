namespace Studio.Engine;

/// <summary>What particles without pictures look like.</summary>
public enum ParticleShape
{
    /// <summary>A coloured slip of paper that tumbles.</summary>
    Paper,

    /// <summary>A soft round glow.</summary>
    Glow,

    /// <summary>A star with four points.</summary>
    Star,
}
