namespace Studio.Engine;

/// <summary>What a track of a clip changes.</summary>
public enum ClipProperty
{
    /// <summary>Offset from the layout's position, x and y.</summary>
    Move,

    /// <summary>Factor for the layout's scale.</summary>
    Scale,

    /// <summary>Degrees added to the layout's rotation: about z, or about x, y and z.</summary>
    Turn,

    /// <summary>The opacity from 0 to 1.</summary>
    Alpha,

    /// <summary>Whether the part is active: 1 or 0.</summary>
    Active,

    /// <summary>How far a band of light has crossed the part, from 0 to 1.</summary>
    Shine,
}
