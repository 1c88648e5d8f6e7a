namespace Studio.Game.Tests;

/// <summary>Fails if a new type of match isn't fully registered. It would otherwise use the rewards of another type without any error.</summary>
public sealed class MatchKindTest
{
    /// <summary>Types that use the rules and rewards of ordinary matches.</summary>
    private static readonly LocalMatchType[] _ordinary = [LocalMatchType.Bot, LocalMatchType.HighScoreEvent, LocalMatchType.TotalScoreEvent];

    [Fact]
    public void Each_match_type_is_registered_with_the_right_mode_and_exactly_one_tuning_template()
    {
        using var game = new ScreenGame();
        var modes = game.Do(() => ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplatesByTag(EntityTag.MatchTuning, includeAbstract: false)
            .ConvertAll(template => template.Components.MatchTuning.ModeFilter));
        var faults = from type in Enum.GetValues<LocalMatchType>()
                     let kind = MatchKind.Find(type)
                     let fault = kind is null ? "has no line in MatchKind"
                         : kind.Mode == MatchKind.ClassicMode != _ordinary.Contains(type) ? $"has the mode {kind.Mode}"
                         : modes.Count(mode => mode == kind.Mode) != 1 ? $"has no template with the tag MatchTuning and the mode_filter {kind.Mode}"
                         : null
                     where fault is not null
                     select $"{type} {fault}";
        Assert.Empty(faults);
    }
}
