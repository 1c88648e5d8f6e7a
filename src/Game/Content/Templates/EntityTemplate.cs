namespace Studio.Game;

/// <summary>A content item: a set of components with an id. Templates are shared, so clone them before making changes.</summary>
public sealed partial class EntityTemplate
{
    /// <summary>The id that represents no template.</summary>
    public const int NULL_ETID = -1;

    /// <summary>True if the template only serves as a parent of others.</summary>
    public bool Abstract => Components?.Derived?.IsAbstract == true;

    /// <summary>Returns the template's name in the player's language, always in the singular.</summary>
    public string Localize(int quantity) => Loc.GetFriendlyName(this, 1);
}
