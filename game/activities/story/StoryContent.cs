/*
 * Reads the tables of speakers and story lights on first use, unless an initializer has set them.
 */
using Tarvello;

public sealed partial class ScriptableObjectConfigsManager
{
    public List<NpcSetting> Npcs { get => field ??= GameContent.List<NpcSetting>("npcs"); init; }

    public List<StoryLight> StoryLights { get => field ??= GameContent.List<StoryLight>("story_lights"); init; }
}
