namespace Studio.Engine;

/// <summary>What particles without pictures look like.</summary>
public enum ParticleShape
{
    /// <summary>A coloured slip of paper that tumbles.</summary>
    Paper,

    /// <summary>A soft round light.</summary>
    Glow,

    /// <summary>A light with four points.</summary>
    Star,
}
