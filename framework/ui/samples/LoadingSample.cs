/*
 * Shows a loader at work: forty small coroutine steps run while a labelled bar reports how many
 * are done. Create builds the bar first and hands it to the Loading component, whose overrides
 * supply the steps and receive the callbacks for progress and finish. The other phases of the load
 * are left empty, so what moves the bar is the to-do list alone.
 */
using System.Collections;
using Engine;
using static OrrisKit.Samples.SampleLook;

namespace OrrisKit.Samples;

/// <summary>A load of forty steps on its way. One of them fails, and the others go on.</summary>
internal static class LoadingSample
{
    [Sample("framework loading", Reports = new[] { "The seventh step fails" })]
    public static SceneObject Create()
    {
        // The same two objects go into the bar's fields and into the scene tree below, so what the
        // bar changes is what is on screen.
        var (fill, label) = (new SceneObject("Fill", new Panel(Green.Fill with { Corners = 18 })), new Label("", SampleLook.Button with { Outline = 2 }));
        var bar = new UIProgressBarWithLabel { _image = fill, _marginOfMask = 5, _label = label };
        return new SceneObject("Loading", new Panel(Night), new SampleServices(), new Loading(bar) { _loadOnStart = true })
        {
            Text("LOADING", Title).Size(400, 48).At(Anchor.Center, 0, 60),
            new SceneObject("Bar", new Panel(Hollow with { Corners = 23 }), bar) { fill, new SceneObject("Text", label).Fill() }.Size(520, 46),
        }.Fill();
    }

    private sealed class Loading(UIProgressBarWithLabel bar) : LoadingSystem.LoadingSystem
    {
        /// <summary>
        /// Calling an iterator method doesn't run its body, so building this list neither waits nor
        /// throws.
        /// </summary>
        protected override List<IEnumerator> GetToDoActions() => [.. Enumerable.Range(1, 40).Select(Step)];

        protected override List<IEnumerator> GetActionsPerformedOnlyOnFirstStart() => [];

        protected override List<IEnumerator> GetActionsPerformedBeforeReload() => [];

        protected override List<IEnumerator> GetActionsPerformedAfterAllAreFinished() => [];

        protected override List<IEnumerator> GetActionsPerformedAfterLoadingFinished() => [];

        protected override List<IEnumerator>? GetActionsPerformedAfterLoadingFinishedOnlyOnStartup() => null;

        protected override void OnLoadingStarted()
        {
        }

        protected override void OnProgressChanged()
        {
            bar.TweenToValue(Progress, 0.1f);
            bar.SetLabel($"{DoneActions} of {ToDoActions}");
        }

        protected override void OnLoadingFinished() => bar.SetLabel("Ready");

        private static IEnumerator Step(int number)
        {
            yield return Wait.Seconds(0.04);
            // The exception comes out only when step 7 is resumed after its wait, inside the
            // running load.
            if (number == 7)
                throw new InvalidOperationException("The seventh step fails.");
        }
    }
}
