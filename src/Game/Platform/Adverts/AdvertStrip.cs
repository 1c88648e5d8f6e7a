using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A banner at the edge of the screen or a medium rectangle, which leaves the game visible.</summary>
public sealed class AdvertStrip : Component
{
    public Panel Back = null!;

    /// <summary>Selects the displayed advert.</summary>
    public StateSwitch Advert = null!;

    private const float FadeSeconds = 0.2f;

    private int _shown;
    private bool _isThere = true;

    public static AdvertStrip? Create(AdFormat format, AdPosition position)
    {
        if (SceneBindings.Instance is not { } scene)
        {
            return null;
        }

        var strip = EngineApp.Current.Layouts.Create<AdvertStrip>("UI/Ads/AdvertStrip", scene.UI.AdBarCanvas);
        if (format == AdFormat.Banner && position is AdPosition.TopLeft or AdPosition.TopCenter or AdPosition.TopRight)
        {
            strip.Transform.OffsetMin = strip.Transform.OffsetMax = new(0, EngineApp.ScreenSize.Y - MainAdBanner.Height);
        }

        return strip;
    }

    /// <summary>Shows the advert immediately, or fades it out while the dialog that replaces it fades in.</summary>
    public void Show(bool isThere)
    {
        if (isThere == _isThere)
        {
            return;
        }

        _isThere = isThere;
        var group = SceneObject.GetOrAddComponent<CanvasGroup>();
        group.KillTweens();
        group.BlocksTouches = isThere;
        if (isThere)
        {
            SceneObject.SetActive(true);
            group.Alpha = 1;
        }
        else
        {
            group.FadeTo(0, FadeSeconds).OnComplete(() => SceneObject.SetActive(false));
        }
    }

    public void SetColor(SKColor color) => Back.Color = color;

    public void ShowNext() => HouseAdverts.Show(Advert, _shown++);
}
