/*
 * Renders each recipe into one track: its voices become tones, an Ensemble mixes them block by
 * block, and the loudest sample sets the level. A recipe with a loop length is written straight
 * into a packed track, any other is collected whole, trimmed, faded and cut. Tones and rooms carry
 * state, so blocks have to be played in order and a second pass needs fresh tones.
 */
namespace Engine;

/// <summary>Turns recipes into sound, faster than it plays but not for free: call it on a worker.</summary>
internal static class Synthesizer
{
    private const float Silence = 0.0004f;
    private const int BlockLength = 4096;

    public static SoundClip Render(SoundRecipe[] recipes) => new([.. recipes.Select(Render)]);

    private static SoundTrack Render(SoundRecipe recipe) => recipe.Loop > 0 ? RenderLoop(recipe) : RenderOnce(recipe);

    private static PlainTrack RenderOnce(SoundRecipe recipe)
    {
        var tones = Tones(recipe);
        // Reaches to the end of the last tone and its ringing, and is never empty thanks to the
        // extra frame. Max throws when a recipe has no notes.
        var sound = new StereoBuffer(tones.Max(static tone => tone.Start + tone.Length) + Ringing(recipe) + 1);
        var ensemble = new Ensemble(recipe, tones, 0);
        foreach (var (from, frames) in Blocks(sound.Left.Length))
            ensemble.Play(sound.Left.AsSpan(from, frames), sound.Right.AsSpan(from, frames));
        var length = sound.LengthAbove(Silence);
        sound.FadeOut((int)(0.01f * recipe.Rate), length);
        return new PlainTrack(sound.Cut(length, recipe.Peak), recipe.Rate);
    }

    /// <summary>
    /// Minutes of sound, made and packed a moment at a time. Its last notes are played once before the first, so that what rings on over
    /// the end is there at the start, and the loop has no seam.
    /// </summary>
    private static PackedTrack RenderLoop(SoundRecipe recipe)
    {
        var length = (int)(recipe.Loop * recipe.Beat * recipe.Rate);
        var ending = Tones(recipe);
        // Unless the loop itself is shorter, a tone that starts before the lead has died away by
        // the end. With a length of 100000 and a lead of 30000, playing begins at frame 70000.
        var lead = Math.Min(length, ending.Max(static tone => tone.Length) + Ringing(recipe));
        var ensemble = new Ensemble(recipe, [.. ending.Where(tone => tone.Start >= length - lead)], length - lead);
        var (left, right) = (new float[BlockLength], new float[BlockLength]);
        foreach (var (_, frames) in Blocks(lead))
            ensemble.Play(left.AsSpan(0, frames), right.AsSpan(0, frames));

        // The played tones are used up, so new ones are made. Those still sounding stay, as do
        // both rooms, and carry the ending over into frame 0.
        ensemble.StartAgain(Tones(recipe));
        var track = new PackedTrack(length, recipe.Rate);
        var loudest = 1e-6f;
        foreach (var (_, frames) in Blocks(length))
        {
            var leftNow = left.AsSpan(0, frames);
            var rightNow = right.AsSpan(0, frames);
            ensemble.Play(leftNow, rightNow);
            loudest = Math.Max(loudest, StereoBuffer.Loudest(leftNow, rightNow));
            track.Write(leftNow, rightNow);
        }

        // The loudest sample is known only once all is written.
        track.Amplify(recipe.Peak / loudest);
        return track;
    }

    private static IEnumerable<(int From, int Frames)> Blocks(int length)
    {
        for (var from = 0; from < length; from += BlockLength)
            yield return (from, Math.Min(BlockLength, length - from));
    }

    private static List<Tone> Tones(SoundRecipe recipe)
    {
        var number = 0;
        return [.. recipe.Voices.SelectMany(voice => Note.Parse(voice.Notes).Select(note => new Tone(voice, note, recipe.Beat, recipe.Rate, number++)))];
    }

    /// <summary>Frames for which the room goes on sounding after the last note.</summary>
    private static int Ringing(SoundRecipe recipe)
    {
        var reverb = recipe.Reverb > 0 ? 1 + (recipe.Room * 7) : 0;
        // Counts the repeats until the feedback has brought an echo down to Silence: at 0.5 about
        // 11.3, which makes 3.4 seconds with an EchoTime of 0.3. The clamp keeps the logarithm
        // finite and away from 0.
        var echo = recipe.Echo > 0 ? recipe.EchoTime * MathF.Log(Silence) / MathF.Log(Math.Clamp(recipe.EchoFeedback, 0.05f, 0.9f)) : 0;
        return (int)((reverb + echo) * recipe.Rate);
    }

    /// <summary>All notes of a recipe in their room, played on from call to call.</summary>
    private sealed class Ensemble(SoundRecipe recipe, List<Tone> tones, int start)
    {
        private readonly EchoRoom? _echo = recipe.Echo > 0 ? new EchoRoom(recipe) : null;
        private readonly ReverbRoom? _reverb = recipe.Reverb > 0 ? new ReverbRoom(recipe) : null;
        private List<Tone> _sounding = [];
        /// <summary>
        /// Latest first, so the next tone leaves from the end of the list without moving the
        /// others.
        /// </summary>
        private List<Tone> _waiting = [.. tones.OrderByDescending(static tone => tone.Start)];
        private int _now = start;

        public void StartAgain(List<Tone> tones)
        {
            _waiting = [.. tones.OrderByDescending(static tone => tone.Start)];
            _now = 0;
        }

        public void Play(Span<float> left, Span<float> right)
        {
            left.Clear();
            right.Clear();
            // Comes before new tones join the list, or those would play twice in one block.
            foreach (var tone in _sounding)
                tone.Play(left, right);
            while (_waiting.Count > 0 && _waiting[^1].Start < _now + left.Length)
            {
                var tone = _waiting[^1];
                _waiting.RemoveAt(_waiting.Count - 1);
                tone.Play(left[(tone.Start - _now)..], right[(tone.Start - _now)..]);
                _sounding.Add(tone);
            }

            _sounding.RemoveAll(static tone => tone.IsOver);
            _now += left.Length;
            // The echo goes first, so that the reverb takes in its repeats.
            _echo?.Add(left, right);
            _reverb?.Add(left, right);
        }
    }
}
