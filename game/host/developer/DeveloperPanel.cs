/*
 * Builds a window of rows and buttons out of the public members of DeveloperOptions and writes
 * back what is typed or pressed. InstallDeveloperTools creates the panel and has it kept; from
 * then on OnUpdate waits for the key and toggles the window. Each opening runs Fill, which makes
 * the rows anew through Row, so they show the values of that moment. A new option needs no change
 * here, since reflection finds it.
 */
using System.Globalization;
using System.Reflection;
using TypeDescriptor = System.ComponentModel.TypeDescriptor;

namespace Tarvello;

public sealed partial class GameMaster
{
    static partial void InstallDeveloperTools() => Scenes.Keep(DeveloperPanel.Create());
}

/// <summary>Lists the developer options over the game. F12 opens and closes it.</summary>
internal sealed class DeveloperPanel : Component
{
    /// <summary>
    /// DeclaredOnly keeps out what comes from object, such as ToString, and Instance keeps out the
    /// static members.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    private static readonly TextStyle Type = Look.Body with { Size = 17, MaxLines = 1 };

    private readonly SceneObject _window = new SceneObject("Developer Options", new Panel(Look.Window)).Fill(40, 120, 40, 40).Hidden();

    public static SceneObject Create()
    {
        var panel = new DeveloperPanel();
        return new SceneObject("Developer", new Canvas { OverridesSorting = true, Order = int.MaxValue - 10 }, panel) { panel._window }.Fill();
    }

    protected override void OnUpdate()
    {
        // Outside of play the key is ignored, for closing as well as for opening.
        if (!Input.WasKeyPressed(Key.F12) || !GameManager.IsPlaying)
            return;
        _window.SetActive(!_window.IsActiveSelf);
        if (_window.IsActiveSelf)
            Fill();
    }

    private void Fill()
    {
        // Without this, each opening would lay another list over the last one.
        _window.DestroyChildren();
        var options = DeveloperOptions.Instance;
        var rows = new SceneObject("Options", new Column { FitsContent = true, Spacing = 8 });
        foreach (var property in typeof(DeveloperOptions).GetProperties(Own))
            rows.Add(Row(options, property));
        // Property getters and event accessors are methods too; IsSpecialName leaves them out, or
        // each getter would get a button.
        foreach (var operation in typeof(DeveloperOptions).GetMethods(Own).Where(static method => !method.IsSpecialName && method.GetParameters().Length == 0))
            rows.Add(Look.PillButton(operation.Name, operation.Name, Look.Blue, () => operation.Invoke(options, null), Type with { Align = TextAlign.Center }).Size(0, 46));
        _window.Add(Look.List("List", rows).Fill(16, 16, 16, 16));
    }

    /// <summary>What is written counts at once, when it can be read as the option's kind.</summary>
    private static SceneObject Row(DeveloperOptions options, PropertyInfo property)
    {
        var row = new SceneObject(property.Name) { new SceneObject("Name", new Label(property.Name, Type)).Fill(8, 0, 260, 0) }.Size(0, 50);
        if (property.PropertyType == typeof(bool))
        {
            var shown = new SwitchBehaviour();
            shown.SetValue((bool)property.GetValue(options)!, false);
            row.Add(Look.Switch("Value", shown, () =>
            {
                // Writes the opposite of the present value, which suits plain properties and those
                // that flip at each writing. The switch then shows what is read back, not what was
                // asked for.
                property.SetValue(options, !(bool)property.GetValue(options)!);
                shown.SetValue((bool)property.GetValue(options)!, false);
            }).At(Anchor.Right, -8, 0));
            return row;
        }

        // Written and read in the invariant culture, so a decimal point means the same on every
        // computer.
        var field = new TextField { Text = Convert.ToString(property.GetValue(options), CultureInfo.InvariantCulture) ?? "" };
        // An eon closes the game, so it waits until its name is finished.
        if (property.PropertyType.IsEnum)
            field.Submitted += Take;
        else
            field.Changed += Take;
        row.Add(Look.Field("Value", field).Size(250, 50).At(Anchor.Right));
        return row;

        void Take(string text)
        {
            // Text that doesn't convert is ignored and the option keeps its last value: "12a" in a
            // number field changes nothing.
            var converter = TypeDescriptor.GetConverter(property.PropertyType);
            if (converter.IsValid(text))
                property.SetValue(options, converter.ConvertFromInvariantString(text));
        }
    }
}
