using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a sequence of tips while the game starts.</summary>
public sealed partial class MainLoadingScreen
{
    private const double TipSeconds = 3.5;

    public Label? TipText;

    private async Task ShowTips()
    {
        var tips = Enumerable.Range(1, 99)
            .Select(number => $"loading_tip_{number}")
            .TakeWhile(key => Loc.HasKey(LocalizationSheet.System, key))
            .ToArray();
        if (tips.Length == 0)
        {
            // Texts from an older version may not contain any tips.
            _log.Info("There are no tips to show");
            return;
        }

        for (int tip = App.Random.Next(tips.Length); TipText is { IsActiveAndEnabled: true } label; tip++)
        {
            label.Text = Loc.alize(LocalizationSheet.System, tips[tip % tips.Length]);
            label.Alpha = 0;
            label.FadeTo(1, 0.3f);
            await App.Waits.Seconds(TipSeconds);
        }
    }
}
