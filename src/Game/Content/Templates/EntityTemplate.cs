namespace Studio.Game;

/// <summary>One item of content: a set of components under an id. A template is shared by all that read it; change a clone.</summary>
public sealed partial class EntityTemplate
{
    /// <summary>The id that stands for no template.</summary>
    public const int NULL_ETID = -1;

    /// <summary>The template only serves as a parent of others.</summary>
    public bool Abstract => Components?.Derived?.IsAbstract == true;

    /// <summary>The template's name in the player's language, always in the singular.</summary>
    public string Localize(int quantity) => Loc.GetFriendlyName(this, 1);
}
