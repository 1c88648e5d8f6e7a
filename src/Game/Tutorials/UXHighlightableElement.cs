using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Marks a part of the screen, with all that lies in it, as something that tutorials can point at by a name.</summary>
public sealed class UXHighlightableElement : Component
{
    public string HighlightKey = "";
    public bool RegisterOnStart = true;
    public bool RegisterOnDestroy = true;
    public bool RegisterOnEnable = true;
    public bool RegisterOnDisable = true;

    /// <summary>No other element of the screen may have the same name.</summary>
    public bool DupeIsError = true;

    /// <summary>Drawn above everything while a tutorial points here.</summary>
    public List<SceneObject> Canvases = [];

    /// <summary>Shown only while a tutorial points here.</summary>
    public List<SceneObject> ToggledHighlightObjects = [];

    /// <summary>The spotlight around the element keeps touches away from it.</summary>
    public bool RaycastSpotlight = true;

    public SKColor SpotlightEdgeColor = new(0, 0, 0, 128);

    public bool IsRegistered { get; private set; }

    /// <summary>Given by the registry each time that the element registers.</summary>
    public string UniqueID { get; set; } = "";

    /// <summary>The element waits for the interface to be there.</summary>
    public bool RegisterNeeded { get; private set; }

    public void Register()
    {
        if (!IsRegistered)
        {
            IsRegistered = true;
            ServiceLocator.UI.RegisterHighlightableElement(this);
        }
    }

    public void UnRegister()
    {
        if (IsRegistered)
        {
            IsRegistered = false;
            if (GameApp.CurrentOrNull is not null)
            {
                ServiceLocator.UI.UnregisterHighlightableElement(this);
            }
        }
    }

    protected override void Awake() => RegisterWhenPossible(RegisterOnStart);

    protected override void OnEnable() => RegisterWhenPossible(RegisterOnEnable);

    protected override void Update()
    {
        if (RegisterNeeded)
        {
            RegisterWhenPossible(true);
        }
    }

    protected override void OnDisable()
    {
        if (RegisterOnDisable)
        {
            UnRegister();
        }
    }

    protected override void OnDestroy()
    {
        if (RegisterOnDestroy)
        {
            UnRegister();
        }
    }

    private void RegisterWhenPossible(bool isWanted)
    {
        RegisterNeeded = isWanted && (GameApp.CurrentOrNull is null || !ServiceLocator.UI.HasScreen);
        if (isWanted && !RegisterNeeded)
        {
            Register();
        }
    }
}
