/** Title and wording of what is set in each subject, by the subject's id. */
export const tasks: Record<string, [string, string][]> = {
  1: [
    ['Label a plant cell', 'Label the diagram, and write one sentence on what each part does.'],
    ['Write up the cooling experiment', 'Draw the graph from your results. <b>Remember the units</b> on both axes.'],
    ['Forces around the house', 'Find three forces at work at home, and draw each with its arrows.'],
    ['Revise acids and alkalis', 'Learn the pH scale for a short quiz at the start of the lesson.'],
    ['Food chains poster', 'Choose a habitat, and show a food chain with at least four links.'],
    ['Circuits: questions 1 to 8', 'Answer in full sentences. Question 8 is a challenge.'],
    ['States of matter', 'Explain with particles why a puddle dries up.'],
  ],
  2: [
    ['Adding fractions', 'Exercise 4B, questions 1 to 12. Show your working.'],
    ['Angles in triangles', 'Find the missing angles, and give a reason for each.'],
    ['Straight line graphs', 'Plot the four lines on one pair of axes.'],
  ],
  3: [
    ['A letter to the editor', 'Write 300 words for or against school uniform.'],
    ['Read chapter five', 'Note two places where the narrator may be wrong.'],
    ['Learn your poem', 'Be ready to say the first two verses by heart.'],
  ],
  4: [
    ['Life in a mill town', 'Read both sources. Which do you trust more, and why?'],
    ['A timeline of the Tudors', 'Put the ten events in order, with a picture for three of them.'],
  ],
  5: [
    ['Rivers and coasts', 'Draw how a meander becomes a lake, in three steps.'],
    ['Keep a weather diary', 'Note cloud, wind and temperature on five days.'],
  ],
  6: [
    ['Ma famille', 'Describe three people in your family in French.'],
    ['Vocabulary: in town', 'Learn the twenty words for a test.'],
  ],
};
