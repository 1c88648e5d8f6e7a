namespace Studio.Engine;

/// <summary>What a track of a clip changes.</summary>
public enum ClipProperty
{
    /// <summary>The way from the place where the layout has the part, x and y.</summary>
    Move,

    /// <summary>The size in parts of the layout's own.</summary>
    Scale,

    /// <summary>Degrees added to the layout's own: about z, or about x, y and z.</summary>
    Turn,

    /// <summary>The opacity from 0 to 1.</summary>
    Alpha,

    /// <summary>Whether the part is there at all: 1 or 0.</summary>
    Active,

    /// <summary>How far a band of light has crossed the part, from 0 to 1.</summary>
    Shine,
}
